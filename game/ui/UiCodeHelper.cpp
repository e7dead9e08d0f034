/*
 * Names the generated code for a layout by looking at prefixes. GetType and GetEnd both go through
 * KindOf, so a child's class and its finder come from the same table row.
 */
#include "game/ui/UiCodeHelper.h"

#include "engine/base/Text.h"

namespace Morvell {

namespace {
struct Kind {
    std::string_view Tag, Type, Finder;
};

Kind KindOf(std::string_view name) {
    using Code = UiCodeHelper;
    constexpr Kind kinds[] = {
        {Code::BtnTag, "UiButton", "GetButton"},    {Code::TextTag, "UiText", "GetText"},
        {Code::LoaderTag, "UiLoader", "GetLoader"}, {Code::ProgressBarTag, "UiProgressBar", "GetProgress"},
        {Code::ImageTag, "UiImage", "GetImage"},    {Code::ComponentTag, "UiComponent", "GetCom"},
        {Code::ListTag, "UiList", "GetList"},       {Code::GrougTag, "UiGroup", "GetGroup"},
        {Code::GraphTag, "UiGraph", "GetGraph"},
    };
    for (const Kind& kind : kinds)
        if (name.starts_with(kind.Tag)) return kind;
    // A name without a known tag gets empty views.
    return {};
}
} // namespace

std::string UiCodeHelper::GetClassName(std::string comName) {
    return Engine::ReplaceText(std::move(comName), PanelTag, "UI") + "Controller";
}

std::string_view UiCodeHelper::GetType(std::string_view name) { return KindOf(name).Type; }
std::string_view UiCodeHelper::GetEnd(std::string_view name) { return KindOf(name).Finder; }

} // namespace Morvell
