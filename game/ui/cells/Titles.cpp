/*
 * Each constructor looks up its parts by name, and SetData writes the text through SetPart, which
 * passes over a missing part.
 */
#include "game/ui/cells/Titles.h"

#include "engine/ui/UiTransition.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_Title::Com_Title(const Ref<UiComponent>& component)
    : MoveTitle(component->GetTransition("MoveTitle")), TextTitle(component->GetText("TextTitle")) {}

void Com_Title::SetData(const std::string& title, bool isAni) {
    SetPart(TextTitle, title);
    if (isAni) DoAni();
}
// MoveTitle is tested here because SetPart has no form for transitions.
void Com_Title::DoAni() {
    if (MoveTitle) MoveTitle->Play();
}

Com_GroupTitle::Com_GroupTitle(const Ref<UiComponent>& component) : Text_Reward(component->GetText("Text_Reward")) {}
void Com_GroupTitle::SetData(const std::string& title) { SetPart(Text_Reward, title); }

Com_Stamp::Com_Stamp(const Ref<UiComponent>& component) : TextContent(component->GetText("TextContent")) {}
// The id is turned into text once, at this call.
void Com_Stamp::SetData(int lid) { SetPart(TextContent, LanguageHelper::GetLanguage(lid)); }

} // namespace Morvell
