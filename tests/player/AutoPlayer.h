#pragma once
// A player for tests and benchmarks. He plays battles as a person does: through the touch area and the windows.
//
//     AutoPlayer player(hand, Temper::Careful, 7);
//     const GameStatus result = player.PlayToTheEnd(); // the result window is on screen

#include "engine/run/Hand.h"
#include "game/battle/BattleTypes.h"

#include <random>

namespace Morvell {

enum class Temper {
    Careless, ///< any angle, any card
    Careful   ///< of a fan of angles the one that promises most, and cards that fit each other
};

enum class CardChoice {
    Any,
    Fitting ///< what goes with the skills that he has
};

class AutoPlayer {
public:
    AutoPlayer(Hand& hand, Temper temper, unsigned seed)
        : Cards(temper == Temper::Careful ? CardChoice::Fitting : CardChoice::Any), _hand(hand), _temper(temper),
          _dice(seed) {}

    CardChoice Cards;
    bool AcceptsRevival = false;
    bool CallsSouls = false; ///< against bosses, or when his life runs low
    int SoulsCalled = 0;
    float ThinkSeconds = 0; ///< that he takes for each aim and each card

    /// The player may aim now.
    static bool CanAim();
    /// Answers the windows that come until he may aim, or the battle has its result window: then false. Throws, with the
    /// state's name, when the battle waits for a minute without going on.
    bool UntilAim();
    /// Drags towards an angle, in degrees from straight up to the right, and lets go.
    void Shoot(float degrees);
    float ChooseAngle();
    /// A shot and all that follows until the next; false when the battle is over.
    bool PlayRound();
    GameStatus PlayToTheEnd();
    /// Closes the result window and waits for the main screen.
    void LeaveResult();

private:
    bool AnswerWindow();
    void ChooseCard();
    std::string BestOf(const std::vector<std::string>& cards);
    void CallSoul();

    Hand& _hand;
    Temper _temper;
    std::mt19937 _dice;
};

/// The name of the running battle's state, for messages.
std::string NameOfBattleState();

} // namespace Morvell
