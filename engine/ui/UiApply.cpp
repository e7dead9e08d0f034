// Sets by text what UiValues.h names.

#include "engine/base/Text.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiStyle.h"
#include "engine/ui/UiValues.h"

namespace Engine {

namespace {
// Takes words like "tab:shop mode:2", each a controller and its page, parted by spaces. A word
// without a colon or with an unknown controller is skipped, and the others still count.
void SetPages(UiComponent& component, const std::string& pages) {
    for (const std::string& word : SplitText(pages, ' ')) {
        const std::size_t colon = word.find(':');
        const Ref<UiController> controller = component.GetController(word.substr(0, colon));
        if (!controller || colon == std::string::npos) continue;
        const std::string page = word.substr(colon + 1);
        // Remembered to see whether the name was found. With pages "red" and "blue" and "red"
        // selected, "1" changes nothing as a name, so it is taken as an index. If the selected
        // page is itself called "1", `before != page` keeps it from being read as an index.
        const std::string before = controller->SelectedPage();
        controller->SetSelectedPage(page);
        // A number names a page too, unless a page has that name.
        if (const auto number = ToInteger(page); number && controller->SelectedPage() == before && before != page)
            controller->SetSelectedIndex(static_cast<int>(*number));
    }
}

// Cuts off the fraction and takes the number as the enumerator's own value, so 2 gives the
// enumerator that equals 2. Changing the order of such an enum therefore changes what a stored
// number means.
template <class Enum> Enum As(const UiValue& value) { return static_cast<Enum>(static_cast<int>(value.Number)); }

// Returns whether the property belongs to a text. The switch serves every text, inputs included;
// what only an input knows is tried after it.
bool ApplyToText(UiText& text, UiProperty property, const UiValue& value) {
    switch (property) {
    case UiProperty::Text:
        text.SetLayoutText(value.Text);
        return true;
    case UiProperty::Style:
        text.SetStyle(UiStyle::Current().TextOf(value.Text));
        return true;
    case UiProperty::Font:
        text.SetFontSize(value.Number);
        return true;
    case UiProperty::Color:
        text.SetColor(value.Tone);
        return true;
    case UiProperty::Outline:
        // One value carries both the colour and the width of the outline.
        text.SetOutline(value.Tone, value.Number);
        return true;
    case UiProperty::Lines:
        text.SetLines(static_cast<int>(value.Number));
        return true;
    case UiProperty::VerticalAlign:
        text.SetVerticalAlign(As<TextAlign>(value));
        return true;
    case UiProperty::TextFit:
        text.SetFit(As<UiText::Fit>(value));
        return true;
    case UiProperty::Markup:
        text.SetMarkup(value.IsOn());
        return true;
    case UiProperty::Align: {
        // The alignment is part of the style, so a copy is changed and set as a whole, which keeps
        // the other settings of the style.
        TextStyle style = text.Style();
        style.Align = As<TextAlign>(value);
        text.SetStyle(style);
        return true;
    }
    default:
        break;
    }
    // A plain text ends here with false, since the properties below exist only on inputs.
    auto* input = dynamic_cast<UiInput*>(&text);
    if (!input) return false;
    if (property == UiProperty::Prompt)
        input->SetPrompt(value.Text);
    else if (property == UiProperty::MaxLength)
        input->MaxLength = static_cast<int>(value.Number);
    else if (property == UiProperty::Password)
        input->IsPassword = value.IsOn();
    else if (property == UiProperty::Reach)
        input->Reach = value.Border;
    else
        return false;
    return true;
}

// Sees only what ApplyToComponent did not take first: Clip or Scroll on a list never come this
// far.
bool ApplyToList(UiList& list, UiProperty property, const UiValue& value) {
    switch (property) {
    case UiProperty::Count:
        list.SetNumItems(static_cast<int>(value.Number));
        return true;
    case UiProperty::Flow:
        list.SetLayout(As<UiList::Layout>(value));
        return true;
    case UiProperty::Columns:
        list.SetColumns(static_cast<int>(value.Number));
        return true;
    case UiProperty::Rows:
        list.SetRows(static_cast<int>(value.Number));
        return true;
    case UiProperty::Gap:
        list.SetGaps(value.Point.x, value.Point.y);
        return true;
    case UiProperty::Pad:
        list.SetPadding(value.Border);
        return true;
    case UiProperty::ListAlign:
        // Both directions are set by one call, so the other one is passed back as it stands.
        // ListAlign and ListVerticalAlign can thus come in either order.
        list.SetAlignment(As<UiList::Alignment>(value), list.VerticalAlignment());
        return true;
    case UiProperty::ListVerticalAlign:
        list.SetAlignment(list.HorizontalAlignment(), As<UiList::Alignment>(value));
        return true;
    case UiProperty::Virtual:
        // Can only be switched on, and a list that is already virtual is left alone. An "off"
        // counts as handled but does nothing.
        if (value.IsOn() && !list.IsVirtual()) list.SetVirtual();
        return true;
    case UiProperty::Loop:
        // Looping comes with a virtual list, so this one setting asks for both. As with Virtual,
        // "off" leaves the list as it is.
        if (value.IsOn()) list.SetVirtual(true);
        return true;
    case UiProperty::Select:
        list.SelectionMode = As<UiList::Selection>(value);
        return true;
    case UiProperty::Folds:
        list.FoldsHidden = value.IsOn();
        return true;
    case UiProperty::ListScroll:
        list.SetScrolling(value.IsOn());
        return true;
    default:
        return false;
    }
}

bool ApplyToButton(UiButton& button, UiProperty property, const UiValue& value) {
    switch (property) {
    case UiProperty::Title:
        // A button without such a text stays as it is, and the property still counts as handled.
        if (const Ref<UiText> title = button.GetText("title", true)) title->SetLayoutText(value.Text);
        return true;
    case UiProperty::Icon:
        button.SetIcon(value.Text);
        return true;
    case UiProperty::Mode:
        button.Kind = As<UiButton::Mode>(value);
        return true;
    case UiProperty::Selected:
        button.SetSelected(value.IsOn());
        return true;
    case UiProperty::Toggles:
        button.TogglesItself = value.IsOn();
        return true;
    case UiProperty::Press:
        button.HasPressEffect = value.IsOn();
        return true;
    case UiProperty::Items:
        // Only a combo box has items; on other buttons the setting is passed over. "Low, Mid,High"
        // becomes three items without the space before "Mid".
        if (auto* choice = dynamic_cast<UiComboBox*>(&button)) {
            choice->Items = SplitText(value.Text, ',');
            for (std::string& item : choice->Items) item = TrimText(item);
            // The old choice may not fit the new items, so the first one is chosen, or -1 for none
            // when the list is empty.
            choice->SetSelectedIndex(choice->Items.empty() ? -1 : 0);
        }
        return true;
    default:
        return false;
    }
}

bool ApplyToBar(UiProgressBar& bar, UiProperty property, const UiValue& value) {
    switch (property) {
    case UiProperty::Value:
        bar.SetValue(value.Number);
        return true;
    case UiProperty::Min:
        bar.SetMin(value.Number);
        return true;
    case UiProperty::Max:
        bar.SetMax(value.Number);
        return true;
    case UiProperty::Titles:
        bar.Titles = As<UiProgressBar::TitleKind>(value);
        // Titles is a plain field, so changing it tells the bar nothing. Setting the same value
        // again runs SetValue with the new kind in place, without waiting for the next change of
        // value.
        bar.SetValue(bar.Value());
        return true;
    default:
        return false;
    }
}

// Tries what all components share, then hands the rest to the one kind that matches. A false from
// there is final: a list is not tried as a button as well.
bool ApplyToComponent(UiComponent& component, UiProperty property, const UiValue& value) {
    switch (property) {
    case UiProperty::Opaque:
        component.IsOpaque = value.IsOn();
        return true;
    case UiProperty::Clip:
        component.IsClipping = value.IsOn();
        return true;
    case UiProperty::Pages:
        SetPages(component, value.Text);
        return true;
    case UiProperty::Scroll:
        // The number holds two directions: 1 sets the first flag, 2 the second and 3 both. A value
        // that is off leaves the component as it was, so scrolling is not taken away here.
        if (value.IsOn()) component.MakeScrolling(value.Number == 1 || value.Number == 3, value.Number >= 2);
        return true;
    default:
        break;
    }
    if (auto* list = dynamic_cast<UiList*>(&component)) return ApplyToList(*list, property, value);
    if (auto* button = dynamic_cast<UiButton*>(&component)) return ApplyToButton(*button, property, value);
    if (auto* bar = dynamic_cast<UiProgressBar*>(&component)) return ApplyToBar(*bar, property, value);
    // Loaders share Source and Tint with images, but are components and so are served here and not
    // in ApplyToImage.
    auto* loader = dynamic_cast<UiLoader*>(&component);
    if (!loader) return false;
    if (property == UiProperty::Source)
        loader->SetUrl(value.Text);
    else if (property == UiProperty::Tint)
        loader->Tint = value.Tone;
    else if (property == UiProperty::LoaderFit)
        loader->Filling = As<UiLoader::Fit>(value);
    else
        return false;
    return true;
}

void ApplyToImage(UiImage& image, UiProperty property, const UiValue& value) {
    if (property == UiProperty::Source)
        image.SetUrl(value.Text);
    else if (property == UiProperty::Tint)
        image.Tint = value.Tone;
    else if (property == UiProperty::Mirror)
        image.IsMirrored = value.IsOn();
    else if (property == UiProperty::Fill)
        image.Fill = As<UiImage::FillKind>(value);
    else if (property == UiProperty::Amount)
        image.SetFillAmount(value.Number);
}

// DrawRect takes fill, line colour, line width and corner together. Each property replaces its own
// part and reads the others back from the graph, so they can be set one by one in any order.
// ShapeLine brings colour and width at once.
void ApplyToGraph(UiGraph& graph, UiProperty property, const UiValue& value) {
    if (property == UiProperty::ShapeColor)
        graph.DrawRect(value.Tone, graph.LineColor(), graph.LineWidth(), graph.Corner());
    else if (property == UiProperty::ShapeLine)
        graph.DrawRect(graph.FillColor(), value.Tone, value.Number, graph.Corner());
    else if (property == UiProperty::Corner)
        graph.DrawRect(graph.FillColor(), graph.LineColor(), graph.LineWidth(), value.Number);
}
} // namespace

// Properties that every object has are set here and return at once; the others go to the function
// for the object's kind. What that kind does not know is ignored without a message, as the results
// of ApplyToText and ApplyToComponent are not looked at.
void ApplyUiValue(UiObject& object, UiProperty property, const UiValue& value) {
    switch (property) {
    case UiProperty::Alpha:
        object.SetAlpha(value.Number);
        return;
    case UiProperty::Visible:
        object.SetVisible(value.IsOn());
        return;
    case UiProperty::Touchable:
        object.SetTouchable(value.IsOn());
        return;
    case UiProperty::Grey:
        object.SetGrayed(value.IsOn());
        return;
    case UiProperty::Scale:
        object.SetScale(value.Point);
        return;
    case UiProperty::Turn:
        object.SetRotation(value.Number);
        return;
    case UiProperty::Pivot:
        // Uses two parts of the value: the point is the pivot, and the on/off state goes along as
        // the second argument.
        object.SetPivot(value.Point, value.IsOn());
        return;
    case UiProperty::Order:
        object.SetSortingOrder(static_cast<int>(value.Number));
        return;
    case UiProperty::Data:
        object.Data = value.Text;
        return;
    case UiProperty::Drag:
        object.IsDraggable = value.IsOn();
        return;
    case UiProperty::Bright:
        object.SetBrightness(value.Number);
        return;
    case UiProperty::Size:
        object.SetSize(value.Point);
        return;
    case UiProperty::Move:
        object.SetShift(value.Point);
        return;
    case UiProperty::Place:
        object.SetPosition(value.Point);
        return;
    default:
        break;
    }
    if (auto* text = dynamic_cast<UiText*>(&object))
        ApplyToText(*text, property, value);
    else if (auto* component = dynamic_cast<UiComponent*>(&object))
        ApplyToComponent(*component, property, value);
    else if (auto* image = dynamic_cast<UiImage*>(&object))
        ApplyToImage(*image, property, value);
    else if (auto* graph = dynamic_cast<UiGraph*>(&object))
        ApplyToGraph(*graph, property, value);
}

// Reads a property back into the same field of UiValue that ApplyUiValue takes it from, such as
// Number for Alpha and Point for Scale. For properties outside the switch, several fields are
// filled by kind, and the caller must read the one that fits. An object of no listed kind gives a
// default value.
UiValue CurrentUiValue(const UiObject& object, UiProperty property) {
    UiValue value;
    switch (property) {
    case UiProperty::Alpha:
        value.Number = object.Alpha();
        return value;
    case UiProperty::Visible:
        // On and off are kept as the numbers 1 and 0.
        value.Number = object.IsVisible();
        return value;
    case UiProperty::Touchable:
        value.Number = object.IsTouchable();
        return value;
    case UiProperty::Grey:
        value.Number = object.IsGrayed();
        return value;
    case UiProperty::Scale:
        value.Point = object.Scale();
        return value;
    case UiProperty::Turn:
        value.Number = object.Rotation();
        return value;
    case UiProperty::Size:
        value.Point = object.Size();
        return value;
    case UiProperty::Order:
        value.Number = static_cast<float>(object.SortingOrder());
        return value;
    default:
        break;
    }
    if (const auto* text = dynamic_cast<const UiText*>(&object)) {
        value.Text = text->Text();
        // Outline has a colour and a width of its own, so both fields switch together; otherwise
        // they hold the text's colour and font size.
        value.Tone = property == UiProperty::Outline ? text->Style().Outline : text->TextColor();
        value.Number = property == UiProperty::Outline ? text->Style().OutlineWidth : text->FontSize();
    } else if (const auto* image = dynamic_cast<const UiImage*>(&object)) {
        value.Text = image->Url();
        value.Tone = image->Tint;
        value.Number = image->FillAmount();
    } else if (const auto* loader = dynamic_cast<const UiLoader*>(&object)) {
        value.Text = loader->Url();
        value.Tone = loader->Tint;
    } else if (const auto* button = dynamic_cast<const UiButton*>(&object)) {
        // Icon and title share the Text field, so the property decides which one is given.
        value.Text = property == UiProperty::Icon ? button->Icon() : button->Title();
        value.Number = button->IsSelected();
    } else if (const auto* graph = dynamic_cast<const UiGraph*>(&object)) {
        // The line's colour goes with its width in Number, the same pair that ShapeLine sets;
        // otherwise the tone is the fill.
        value.Tone = property == UiProperty::ShapeLine ? graph->LineColor() : graph->FillColor();
        value.Number = graph->LineWidth();
    }
    return value;
}

} // namespace Engine
