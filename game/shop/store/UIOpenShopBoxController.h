#pragma once
// Panel_OpenShopBox: a chest or an egg opens, and what it gave flies out card by card. It only shows: the player has
// the things already.

#include "game/app/scene/SkeletonAnimator.h"
#include "game/config/ShopRules.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/PrizeBurst.h"

#include <variant>

namespace Morvell {

class Btn_ItemContainer;
class Btn_Share;
class Equip;
class List_Awards;
class PetData;
class UIPetModel;

class UIOpenShopBoxController : public BaseUi {
public:
    using Rewards = std::variant<std::vector<std::shared_ptr<Equip>>, std::vector<std::shared_ptr<PetData>>>;
    static void Open(const ShopItemConfig& good, int count, Rewards rewards);

    UIOpenShopBoxController();
    ~UIOpenShopBoxController() override;
    Morvell::WinType WinType() const override { return Morvell::WinType::Screen; }
    /// A ShopBoxType, the number of the box's skin, the number of draws, and Rewards.
    void SetValues(const Values& values) override;

private:
    enum class Stage { Opening, Flying, Shown };

    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

    void SetStage(Stage stage);
    void ShowPage(const char* controller, int page) const;
    void MakeBox();
    void OpenBox(std::function<void()> onEnd = {}) const;
    int Count() const;
    int ShownQuality(int index) const; ///< the colour quality
    int Dearest() const;
    /// Brings the light there, in the colour of a quality.
    void ShineBehind(const Ref<UiObject>& object, int quality) const;
    void TellPrize(int index) const;
    /// The dearest pet sits in the nest.
    void ShowHatched();
    /// Opens the box for this one, lets it fly, and goes on with the next.
    void DoFly(int index);
    void FlyCard(int index);
    Vec2 CardOver(const Ref<UiObject>& object) const;
    void ShowOnCard(int index) const;
    void TurnCard(float degrees) const;
    void ShowCell(int index) const;
    void StopCard() const;
    void SetEnd();
    /// Of several prizes the dearest one comes forth once more.
    void ShowDearest() const;
    /// Who taps "Skip" twice still sees what he got.
    void HoldTouches() const;
    void OnClickBtn_BoxJump();
    void OnClickBlack();
    void OnClickBtn_Share();

    Ref<UiGraph> ShowBox;
    Ref<UiComponent> _card, _back, _light, _prize, _nest;
    std::unique_ptr<Btn_ItemContainer> _front;
    std::unique_ptr<List_Awards> list_Awards;
    std::unique_ptr<Btn_Share> _share;
    std::unique_ptr<UIPetModel> _hatched;
    PrizeBurst _burst;
    Ref<SceneObject> _boxObject;
    SkeletonAnimator _box;

    ShopBoxType boxType = ShopBoxType::N;
    int _skin = 0, openCount = 1;
    Rewards _rewards;
    Stage _stage = Stage::Opening;
};

} // namespace Morvell
