#include "tests/engine_ui/UiFixture.h"

namespace Engine {
namespace {

class LayoutTest : public UiFixture {};

void Print(const UiObject& object, const std::string& indent = "") {
    const Vec2 at = object.LocalToRoot({0, 0});
    std::printf("%s%s %s (%.0f %.0f) %.0f x %.0f%s\n", indent.c_str(), object.Name().c_str(), typeid(object).name(), at.x, at.y, object.Width(), object.Height(), object.IsVisible() ? "" : " hidden");
    if (const auto* component = dynamic_cast<const UiComponent*>(&object))
        for (int i = 0; i < component->NumChildren(); ++i) Print(*component->GetChildAt(i), indent + "  ");
}

TEST_F(LayoutTest, APlainListOfNamesBecomesADialog) {
    const Ref<UiComponent> window = ShowLayout(R"(
<Panel_Pop controllers="WinStyle:two,one">
    <Text_Title text="Title"/><Text_Content lines="4"/>
    <Btn_NO title="No" show="WinStyle:two"/><Btn_OK title="Yes"/><Btn_Close/>
</Panel_Pop>)" + 1);
    Print(*window);
    window->SetPage("WinStyle", 1);
    Print(*window);
}

} // namespace
} // namespace Engine
