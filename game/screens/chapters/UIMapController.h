#pragma once
// The chapter map: a road of chapters from below upwards, and above it the strip of boxes that the player earns on the
// way. The chapter that was chosen last shows its living boss.

#include "game/app/scene/SkeletonAnimator.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_AwardBox.h"

#include <array>
#include <memory>
#include <vector>

namespace Morvell {

struct ChapterAwardsConfig;
struct ChapterConfig;

class UIMapController : public BaseUi {
public:
    /// With 1: the button of the highest open chapter.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnSizeChanged() override;

private:
    static constexpr int PageSize = 25; ///< chapters on a page

    /// One chapter.
    class Btn_ChapterItem : public RefTarget {
    public:
        explicit Btn_ChapterItem(const Ref<UiComponent>& component);
        ~Btn_ChapterItem() override;
        Ref<UiComponent> Com;
        const ChapterConfig* Chapter = nullptr;
        void SetData(int chapterIndex);

    private:
        void ShowBoss();
        void InitMonsterModel();
        void PlayeAnimation(bool play) const;
        void SetIcon(bool unLock) const;
        void RemoveModel();
        void OnClickMy();
        void OpenChapterUI() const;

        Ref<UiGraph> Graph_Boss;
        Ref<UiLoader> Loader_Boss, Loader_Isle;
        Ref<UiController> state;
        Ref<UiText> Text_Chapter;
        Ref<SceneObject> _model;
        SkeletonAnimator skeletonAnimator;
    };

    /// A page of chapters.
    class Com_MapItem : public RefTarget {
    public:
        explicit Com_MapItem(const Ref<UiComponent>& component);
        Ref<UiComponent> Com;
        std::array<std::unique_ptr<Btn_ChapterItem>, PageSize> Btns;
        void SetData(int beginChapterIndex);
        /// Scrolls so that a button of page `mapIndex` stands in the middle.
        void GetShowPos(int mapIndex, int btnIndex, const Ref<UiList>& list) const;
    };

    /// A box, and the piece of road that leads to it.
    class Com_AwardBox_1 : public Btn_AwardBox {
    public:
        explicit Com_AwardBox_1(const Ref<UiComponent>& component);
        void SetBoxState(BoxStateType state, bool isAni = false) override;

    private:
        void UpdatePro(float value) const;
        Ref<UiImage> Image_Pro;
    };

    void InitBoxData();
    /// The first box that can be claimed, else the first that is not earned; -1: all are claimed.
    int GetCenterShowBoxIndex() const;
    void ItemRenderer(int index, const Ref<UiObject>& item);
    void OnBoxClick(Btn_AwardBox& box);
    void UpdateHintStatus();
    void ScrollBoxes(float direction);
    void OnLeftArrowsClick();
    void OnRightArrowsClick();
    void OnLstBoxTouchMove(UiTouch& touch);
    void OnListBoxScrollEnd() { UpdateHintStatus(); }

    void InitMapData();
    void ScrollToChosen();
    void RenderList_Map(int index, const Ref<UiObject>& item);

    Ref<UiList> List_Map, List_BOX;
    Ref<UiButton> Btn_Left, Btn_Right;
    Ref<UiController> LeftHint, RightHint; ///< a box to claim lies beyond this edge
    std::vector<const ChapterAwardsConfig*> chapterAwards;
    std::vector<int> showChapterIndex; ///< the first chapter of each page, the highest page first
};

} // namespace Morvell
