/*
 * Fills in and looks up published levels for the workshop's windows: one function writes a level's
 * likes and pass ratio, one turns typed text into a server request, and one covers banned words in
 * a name. None of them keeps state between calls. The lookup answers later, through its callback.
 */
#include "game/creation/levels/WorkshopParts.h"

#include "engine/base/Text.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/app/texts/WordFilter.h"
#include "game/net/requests/CreationRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace Morvell {

void ShowLevelFigures(const Ref<UiComponent>& com, const LevelInfo& level, bool isExact) {
    constexpr int likes = 302430, passedBy = 302431;
    const float ratio = std::clamp(level.passPercent, 0.f, 1.f) * 100;
    char perCent[16];
    // passPercent is a fraction, held within 0 to 1 above: 0.4567 shows as 46, or as 45.67 when
    // exact.
    std::snprintf(perCent, sizeof perCent, "%.4g", isExact ? ratio : std::rint(ratio));
    SetPart(com->GetText("Text_Likes"), LanguageHelper::GetLanguageFormat(likes, {MathHelper::ToKMB(level.likes)}));
    SetPart(com->GetText("Text_PassRatio"), LanguageHelper::GetLanguageFormat(passedBy, {std::string(perCent)}));
}

// Text that is no integer is turned down without a request. An answer with id 0 means not found,
// so onFound runs only for a level with another id.
void FindLevelByNumber(const std::string& typed, std::function<void(const LevelInfo&)> onFound) {
    constexpr int noSuchLevel = 302460;
    const std::optional<long long> id = ToInteger(TrimText(typed));
    if (!id) return UIServices::Instance().ShowToast(noSuchLevel);
    ServerHelper::getEditor(*id, [onFound = std::move(onFound)](const LevelInfo& level) {
        if (level.id == 0) return UIServices::Instance().ShowToast(noSuchLevel);
        onFound(level);
    });
}

std::string MaskedLevelName(const std::string& name) {
    constexpr int mostBetweenLetters = 5;
    std::string masked;
    return WordFilter::filter(name, masked, mostBetweenLetters, false, true, true, '*') ? masked : name;
}

} // namespace Morvell
