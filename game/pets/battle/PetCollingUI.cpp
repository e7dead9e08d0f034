/*
 * Shows one short text beside a pet, worked out anew at each RefreshUI. The type given at
 * construction picks the source: the two numbers passed in, the saved battle record, or a buff on
 * the hero. Nothing here watches these sources, so whoever changes one must call RefreshUI for the
 * text to follow.
 */
#include "game/pets/battle/PetCollingUI.h"

#include "engine/ui/UiParts.h"
#include "game/app/scene/Layers.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/effects/PetEffects.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/resume/RestoreGameService.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {
namespace {

std::string ShowDieEnergy() {
    constexpr int full = 15;
    // The cap is for display: a saved 20 reads "15/15" and stays 20 in the record.
    const int energy = RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy;
    return fmt::format("{}/{}", std::min(energy, full), full);
}

std::string ShowBuffRounds() {
    Hero* hero = HeroServices::Instance().MyHero();
    // Blank both when there is no hero and when he lacks the buff.
    const BuffBase* buff = hero ? hero->MyBuffState().GetBuff(Effects::RemoveBuff::CountDownBuffId) : nullptr;
    return buff ? std::to_string(buff->GetAllResidualRound()) : "";
}

std::string CounterText(RefreshPetUIType type, int count, int maxCount) {
    switch (type) {
    case RefreshPetUIType::CollingTime:
        // Shows the rounds left: 1 of 3 gives "2", 3 of 3 gives nothing. A maximum below 1 means
        // no cool-down and is blank too.
        return maxCount < 1 || count >= maxCount ? "" : std::to_string(maxCount - count);
    case RefreshPetUIType::DieEnergy: return ShowDieEnergy();
    // The maximum plays no part: 4 balls read "x4", none leaves it blank.
    case RefreshPetUIType::ShotCount: return count < 1 ? "" : fmt::format("x{}", count);
    case RefreshPetUIType::PetBuffCount: return ShowBuffRounds();
    default: return "";
    }
}

} // namespace

PetCollingUI::PetCollingUI(const Ref<SceneObject>& pet, RefreshPetUIType type)
    : SceneUIBase(pet, "Com_CollingTime", UiPackageEnum::Public), _type(type) {
    constexpr float scale = 1.4f;
    constexpr Vec3 atFeet{0, 0, -10}, overHead{-0.25f, 1.2f, -10};
    SetSortingLayer(Constant::SortLayer::HeroHpBar);
    // Multiplies the scale that the root already has instead of replacing it.
    UIRoot->SetLocalScale(UIRoot->LocalScale() * scale);
    UIRoot->SetLocalPosition(type == RefreshPetUIType::ShotCount ? overHead : atFeet);
}

PetCollingUI::~PetCollingUI() {
    // The root may have gone with its scene. Otherwise it must go here, or the counter of the next
    // birth would stand beside it.
    if (UIRoot) UIRoot->Destroy();
}

void PetCollingUI::RefreshUI(int count, int maxCount) {
    Root->GetText("Text_Count")->SetText(CounterText(_type, count, maxCount));
}

void PetCollingUI::SetVisible(bool isVisible) { Root->GetText("Text_Count")->SetVisible(isVisible); }
std::string PetCollingUI::Text() const { return Root->GetText("Text_Count")->Text(); }

} // namespace Morvell
