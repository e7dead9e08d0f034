#pragma once
// Bases for the parts into which large windows divide their content.

#include "game/app/framework/ReferencePool.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Parts.h"

#include <any>
#include <functional>
#include <string>

namespace Morvell {

/// A part of a window that finds its own parts and has events of its own: a tab, a slot. T: what shows it; K: the
/// window.
template <class T, class K> class PanelChild : public RefTarget {
public:
    PanelChild(Ref<T> view, K* parent) : View(std::move(view)), Parent(parent) {}
    Ref<T> View;
    Ref<K> Parent;
    bool IsInit = false;

    /// Sets it up the first time.
    virtual void Show() {
        if (!IsInit) Init();
    }
    virtual void Init() {
        GetComponents();
        IsInit = true;
        AddEvent();
    }
    /// Attaches its events again after RemoveEvent.
    void RegisterEvent() {
        if (IsInit) AddEvent();
    }
    virtual void RemoveEvent() = 0;
    virtual void SetText() {}
    /// Its middle in the space of the window's content.
    Vec3 GetGlobalPos() const { return Vec3(View->TransformPoint(View->Size() * 0.5f, Parent->ContentPane()), 0); }

protected:
    virtual void GetComponents() = 0;
    virtual void AddEvent() = 0;
};

/// The page that takes a thing (equipment or a pet, T) back to a lower quality.
template <class T> class ReductionBase : public RefTarget {
public:
    explicit ReductionBase(const Ref<UiComponent>& component)
        : Btn_OK(component->GetButton("Btn_OK", true)), Rewards(component->GetList("List_Reward", true)),
          Consumes(component->GetList("List_Comsume", true)), _canBreak(component->GetController("CanBreak")),
          _title(component->GetText("Txt_Title", true)), _prompt(component->GetText("Txt_Prompt", true)),
          _desc(component->GetText("Txt_Desc", true)), _cell(component->GetCom("Btn_Equip", true)) {}

    Ref<UiButton> Btn_OK;
    Ref<UiList> Rewards, Consumes;
    void SetTitle(const std::string& text) { SetPart(_title, text); }
    void SetPrompt(const std::string& text) { SetPart(_prompt, text); }
    void SetDesc(const std::string& text) { SetPart(_desc, text); }
    void SetCanReduction(bool can) { SetPart(_canBreak, can); }
    virtual void SetData(T /*data*/) {}

protected:
    Ref<UiController> _canBreak;
    Ref<UiText> _title, _prompt, _desc;
    Btn_Equip _cell;
};

/// A row of the lists in which things are chosen. T: the kinds of rows.
template <class T> class RenderObj : public IReference {
public:
    T RType{};
    bool IsSelect = false, IsHint = false, IsLock = false;
    std::any RefRenderObj; ///< the thing

    void Clear() override {
        RType = {};
        IsSelect = IsHint = IsLock = false;
        RefRenderObj.reset();
    }
};

/// A slot that can be chosen. T1: equipment or a pet; T2: an item that stands in for it.
template <class T1, class T2> class SelectSoltBase : public RefTarget {
public:
    explicit SelectSoltBase(Ref<UiButton> button)
        : View(std::move(button)), HaveEquip(View->GetController("HaveEquip")), Btn_Equip(View->GetCom("Btn_Equip")) {
        View->OnClick.Add(this, "choose", [this](UiTouch&) { OnClick(); });
    }
    Ref<UiButton> View;
    Ref<UiController> HaveEquip;
    Btn_AdvEquip Btn_Equip;
    std::any UserData;
    std::function<void(SelectSoltBase&)> onClick;
    void SetUserData(std::any data) { UserData = std::move(data); }
    void SetMask(bool isMask) { Btn_Equip.ShowMask(isMask); }

    virtual void SetData(const T1& /*data*/) {}
    virtual void SetData(const T2& /*data*/) {}
    virtual void SetDefaultIcon(const T1& /*data*/) {}
    virtual void SetOrginIcon(const T1& /*data*/) {}
    virtual void SetResultData(const T1& /*data*/) {}

private:
    void OnClick() {
        if (onClick) onClick(*this);
    }
};

/// The code behind a list's item or one of its children. DATACLASS only tells decorators apart.
template <class UICLASS, class DATACLASS> class UIDecorator {
public:
    explicit UIDecorator(const Ref<UiObject>& item) : _ui(&UiKitHelper::GetUiListChild<UICLASS>(item)) {}
    UIDecorator(const Ref<UiObject>& item, const std::string& child)
        : UIDecorator(Ref<UiObject>(item.As<UiComponent>()->GetChild(child))) {}
    UICLASS& Target() const { return *_ui; }

private:
    Ref<UICLASS> _ui;
};

} // namespace Morvell
