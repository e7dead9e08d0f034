/*
 * Declares the two cells that show a ranked player. Both wrap a component made elsewhere and are
 * filled again through SetRankData or cleared through SetEmpty, which hides a row but leaves an
 * empty podium place standing.
 */
#pragma once
// A player in the arena's lists: a row, and a place on the podium.

#include "game/config/Enums.h"
#include "game/net/records/SeasonRecords.h"
#include "game/ui/cells/Com_Head.h"

namespace Morvell {

struct ElementRankingConfig;

// The order matters: the values serve as the index of the arena's tabs and as the page of a row's
// box.
enum class ElementRankType { Server, Group };

class UIElementRankItem : public RefTarget {
public:
    explicit UIElementRankItem(const Ref<UiComponent>& com);
    void SetRankData(PetElement seasonType, const RankData& rankData, ElementRankType rankType, int grade);
    void SetEmpty() { Com->SetVisible(false); }
    void SetCurrentStatus(bool isCurrent) { Com->SetPage("IsCurrent", isCurrent); }

private:
    void OnClickBtn_Box();

    Ref<UiComponent> Com;
    Com_Head Header;
    PetElement SeasonType = {};
    ElementRankType RankType = {};
    int Grade = 0, _place = 0;
    const ElementRankingConfig* RankConfig = nullptr; ///< none: the place wins nothing
};

class UIElementRankTopItem : public RefTarget {
public:
    // The arena window looks for as many stands, named Rank_1 to Rank_3.
    static constexpr int Places = 3;
    explicit UIElementRankTopItem(const Ref<UiComponent>& com) : Com(com), Header(com->GetCom("Header")) {}
    void SetRankData(const RankData& rankData);
    void SetEmpty() { Com->SetPage("hasData", 0); }

private:
    Ref<UiComponent> Com;
    Com_Head Header;
};

} // namespace Morvell
