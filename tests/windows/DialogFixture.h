#pragma once
// The windows as the player sees them: the game's own tables, layouts and settings.

#include "WindowFixture.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/texts/LanguageHelper.h"

namespace Morvell {

class DialogTest : public WindowTest {
protected:
    DialogTest() {
        PathHelper::SetFolders(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets", Folder);
        ConfigService::PreLoad();
        ConfigService::InitConfig(*ResourcesService::Instance().FindBundle("Config"));
        GameConfigService::Instance().InitData();
        UiPackages::SetTextSource([](int id) { return LanguageHelper::GetLanguage(id); });
        Windows().AddPackage(UiPackageEnum::Login); // it has the style of all others
        Windows().AddPackage(UiPackageEnum::Public);
    }

    static void GivePlayer(GoodsId goods, int number) {
        PlayerDataServices::Instance().AddNewItem(static_cast<int>(goods), number);
    }
    /// A component of the game's layouts on the root.
    static Ref<UiComponent> Show(const std::string& url, Vec2 place = {300, 800}) {
        const Ref<UiComponent> component = UiPackages::Create(url).As<UiComponent>();
        UiRoot::Instance().AddChild(component);
        component->SetPosition(place);
        return component;
    }
};

} // namespace Morvell
