#pragma once
// One floating text. It stands over everything on the board, where DgeUiService finds room, and outlives its unit.
//
// Its layout names the transitions by what they are for: "普通球..." a hit of a normal ball, "特殊球..." of another one,
// "受击..." a plain blow or a word, "恢复..." a recovery. Of several with one beginning, any is played.

#include "game/config/BattleEnums.h"
#include "game/ui/cells/SceneUIBase.h"

#include <vector>

namespace Morvell {

class DamageUI : public SceneUIBase {
public:
    explicit DamageUI(const Ref<SceneObject>& parent);
    ~DamageUI() override;

    // Each ends with DgeUiService::Recycle.
    void ShowDamage(double damage, Color color, ElementType type, float scale);
    void ShowText(const std::string& content, Color color, ElementType type, float scale);
    void RoleRestore(double value);

    /// Ends what it shows, silently.
    void Hide();
    const std::string& Text() const;
    Vec2 HalfSize{0}; ///< in the world, at its largest
    double ShownAt = 0;

private:
    using Transitions = std::vector<Ref<UiTransition>>;
    const Transitions& GetTransitions(ElementType type) const;
    /// Short numbers are written larger: the first battles' shall be seen, too.
    float SizeOf(const std::string& number) const;
    void Show(std::string text, Color color, float fontSize, float scale, const Transitions& transitions);

    Ref<UiText> _text;
    float _numberSize = 0; ///< of a long one
    Color _outline; ///< as the layout has it
    Transitions _norTraLst, _speTraLst, _noneTraLst, _restoreTranList;
    Ref<UiTransition> _playing;
};

} // namespace Morvell
