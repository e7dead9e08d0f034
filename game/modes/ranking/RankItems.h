#pragma once
// A player on a leaderboard: as a row, and as one of the three on the podium. A touch shows his profile.

#include "game/net/records/RankingRecords.h"
#include "game/ui/cells/Com_Head.h"

namespace Morvell {

class UIRankItem : public RefTarget {
public:
    explicit UIRankItem(const Ref<UiComponent>& view);
    void SetRankData(const ServerHelper::RankingData& row, int rankType);

private:
    void OnItemClick();

    Ref<UiComponent> _view;
    Com_Head Header;
    std::string _playerId;
};

class UIRankTopItem : public RefTarget {
public:
    explicit UIRankTopItem(const Ref<UiComponent>& view);
    void SetRankData(const ServerHelper::RankingData& row, int rankType);

private:
    void OnClickHeader();
    void OnClickBtn_Zan();

    Ref<UiComponent> _view;
    Com_Head Header;
    Ref<UiButton> Btn_Zan;
    std::string _playerId;
    int RankType = 0;
};

} // namespace Morvell
