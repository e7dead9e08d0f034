/*
 * Reads the settings from the bundle "GameConfig" into members and answers lookups from them. The
 * colours of elements and qualities are turned from text while loading; damage states keep their
 * records, and their colour and text are worked out at each request. Settings that cannot be read
 * are logged, and loading goes on with the next.
 */
#include "game/app/settings/GameConfigService.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/bundles/Bundle.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/resources/ResourcesService.h"

#include <algorithm>

namespace Morvell {

namespace {
// The caller gets an object in any case; without an entry it is the one that T's own defaults
// make.
template <class T> T ReadSettings(const Bundle& bundle, const char* key) {
    T settings;
    const BundleEntry* entry = bundle.Find(key);
    if (!entry || !ReadRecord(entry->Bytes, settings))
        LogError("the settings {} are missing or unreadable", key);
    return settings;
}

// Opaque black stands for an unreadable text, as it does in FindColor for a missing key.
Color ColorOf(const std::string& text) { return Color::FromText(text).value_or(Color{0, 0, 0, 1}); }

template <class Map> Color FindColor(const Map& colors, typename Map::key_type key) {
    const auto found = colors.find(key);
    return found == colors.end() ? Color{0, 0, 0, 1} : found->second;
}
} // namespace

GameConfigService::GameConfigService() = default;

void GameConfigService::InitData() {
    // Without the bundle nothing is read and _isInit is not set.
    if (const std::shared_ptr<Bundle> bundle = ResourcesService::Instance().FindBundle("GameConfig")) InitData(*bundle);
}

void GameConfigService::InitData(const Bundle& bundle) {
    const auto elements = ReadSettings<ElementColorConfig>(bundle, "ElementConfig");
    // try_emplace keeps what is there, so of two entries for one type the first counts.
    for (const ElementColor& entry : elements.Elements)
        _elementColors.try_emplace(entry.ElementType, ColorOf(entry.Color));
    for (const DamageStateData& entry : elements.DamageStateDatas) _damageStates.try_emplace(entry.DamageState, entry);
    // The loop may run over a member of the returned temporary: binding to the member keeps the
    // whole object alive until the loop ends.
    for (const auto& [quality, color] : ReadSettings<QualityColorConfig>(bundle, "QualityColorConfig").datas)
        _qualityColors.try_emplace(quality, ColorOf(color));
    _gameConfig = ReadSettings<GameConfig>(bundle, "GameConfig");
    _uiEffect = ReadSettings<UiEffectConfig>(bundle, "UiEffectConfig");
    _tests = ReadSettings<Morvell::TestConfig>(bundle, "TestConfig");
    _cameras = ReadSettings<Morvell::CameraConfig>(bundle, "CameraConfig");
    _shootMaps = ReadSettings<ShootMapConfig>(bundle, "ShootMapConfig");
    _isInit = true;
}

Color GameConfigService::GetColor(ElementType elementType) const { return FindColor(_elementColors, elementType); }
Color GameConfigService::GetQualityColor(Quality quality) const { return FindColor(_qualityColors, quality); }

void GameConfigService::GetDamageState(DamageState state, std::string& context, Color& color) const {
    auto found = _damageStates.find(state);
    // A state without an entry is shown as Dodge. If that is missing too, context and color keep
    // what the caller put in, so they need values beforehand.
    if (found == _damageStates.end()) found = _damageStates.find(DamageState::Dodge);
    if (found == _damageStates.end()) return;
    context = LanguageHelper::GetLanguage(found->second.ConfigId);
    color = ColorOf(found->second.Color);
}

const ShootMapData* GameConfigService::GetShootMapData(int id) const {
    const auto found = std::ranges::find(_shootMaps.ShootMapDatas, id, &ShootMapData::ID);
    // Points into _shootMaps, so it must not be kept across another InitData, which replaces the
    // list.
    if (found != _shootMaps.ShootMapDatas.end()) return &*found;
    LogError("没有找到打方块地图数据:{}", id);
    return nullptr;
}

} // namespace Morvell
