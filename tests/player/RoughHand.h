#pragma once
// A player who does not look: he taps, drags and types at random, puts the phone away, comes back days later and starts
// the game anew. He prefers what can be touched and what he has seldom touched, and so gets nearly everywhere.
//
//     RoughHand hand(7, [&] { EndGame(), StartGame(); });
//     hand.Play(600);
//     EXPECT_TRUE(hand.Findings().empty());

#include "engine/run/Hand.h"
#include "game/Engine.h"
#include "game/ui/UiEnum.h"

#include <deque>
#include <map>
#include <random>

namespace Morvell {

class RoughHand {
public:
    /// `restart` ends the game and starts it again, up to the login window.
    RoughHand(unsigned seed, std::function<void()> restart) : _dice(seed), _restart(std::move(restart)) {}

    /// Called before some of his hasty taps: makes the server late with its next answer.
    std::function<void(double seconds)> DelayServer = [](double) {};
    bool PrintsMoves = false;
    bool EndsTheGame = true; ///< false: one game runs all the time, which shows whether its memory grows
    bool IsBeginner = false; ///< he has only what he wins, and tutorials lead him

    /// For so many seconds of the running game, as the advanced player or a new one; pauses do not count.
    void Play(double seconds);

    /// Each logged error and each screen without a way on, once, with the moves that led there.
    const std::map<std::string, std::string>& Findings() const { return _findings; }
    /// With how often he has looked up and seen each.
    const std::map<UiEnum, int>& WindowsReached() const { return _reached; }
    int Moves = 0, Battles = 0, Restarts = 0, Days = 0;

private:
    struct Target {
        std::string Path;
        Vec2 Place;
        Ref<UiObject> Object;
        Vec2 Swipe{0}; ///< of what scrolls; none: a tap
    };
    enum class Mood {
        Usual,
        Hasty,  ///< he does not wait for a server that is often late
        Absent, ///< he often leaves the game as it is, for hours
        Count
    };
    struct Memory {
        int Touches = 0;
        int LastOffered = -1; ///< the number of the choice
        double Beyond = 0;    ///< how much he was drawn to what it brought into reach last time
        double Pull() const;
    };
    static void CollectTargets(const Ref<UiObject>& object, const std::string& path, std::vector<Target>& targets);

    void Move();
    void GoToHall();
    void TouchSomething();
    const Target& Choose(const std::vector<Target>& targets);
    void Shoot();
    void PutAway(float seconds);
    void Restart();
    void Wait(float seconds);
    void LookAround();
    void Tell(const std::string& move);
    void Note(const std::string& finding, const std::string& details = "");

    bool Chance(double share) { return std::bernoulli_distribution(share)(_dice); }
    float Between(float least, float most) { return std::uniform_real_distribution(least, most)(_dice); }
    Vec2 Anywhere();

    std::mt19937 _dice;
    Mood _mood = Mood::Usual;
    std::function<void()> _restart;
    std::map<std::string, Memory> _memories; ///< by path
    std::string _lastTouched;
    int _choices = 1, _lastBattleShotIn = 0;
    std::deque<std::string> _lastMoves;
    std::map<std::string, std::string> _findings;
    std::map<UiEnum, int> _reached;
    std::string _situation; ///< what must change now and then
    double _played = 0, _situationSince = 0, _atHomeLast = 0, _staysUntil = 0;
    bool _wasInBattle = false;
};

} // namespace Morvell
