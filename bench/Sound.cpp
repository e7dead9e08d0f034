// What the loudspeaker gets: a battle of chapter 12, the town, a volley of 100 balls, mixed as the device has them. Says
// how far and how often everything had to be turned down, how loud it was, and which sounds were heard most.
// In the environment CHAPTER=<number> and SEED=<number> choose another battle, LOG=1 names each sound with its time and
// the open windows, and WAVES=<folder> keeps what was heard. KEEP=<folder> of bench_Days and EVENING=<number> play a whole
// morning of somebody who has lived that long.

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/sound/Mixer.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/ui/BaseUi.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/EveningFixture.h"
#include "tests/player/Shortcuts.h"
#include "tests/player/Sitting.h"

#include <ebur128.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>

namespace Morvell {

namespace {

float Decibels(double factor) { return static_cast<float>(20 * std::log10(std::max(factor, 1e-6))); }

int Chosen(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

std::string OpenWindows() {
    std::vector<Ref<BaseUi>> windows;
    UIServices::Instance().GetAllOpenedWindow(windows);
    std::string names;
    for (const Ref<BaseUi>& window : windows) names += fmt::format(" {}", NameOf(window->UiEnum));
    return names;
}

class Listener {
public:
    explicit Listener(const std::string& name) : _name(name), _state(ebur128_init(2, AudioClip::SampleRate, modes)) {
        if (const char* folder = std::getenv("WAVES")) _wave.open(Path(folder) / (name + ".f32"), std::ios::binary);
        Mixer::Record({.OnSound = [this](const AudioClip& clip) { Note(clip.Name()); },
                       .OnMix = [this](const float* samples, std::size_t frames) { Hear(samples, frames); }});
    }
    ~Listener() {
        Mixer::Close();
        ebur128_destroy(&_state);
    }
    Listener(const Listener&) = delete;

    /// Forgets what has been heard.
    void Begin() {
        ebur128_destroy(&_state);
        _state = ebur128_init(2, AudioClip::SampleRate, modes);
        _counts.clear(), _worst.clear();
        _least = 1, _peak = 0, _blocks = _pulled = 0;
    }

    /// How far the mix was pulled down at the worst moment.
    float Report() const {
        double loudness = 0;
        ebur128_loudness_global(_state, &loudness);
        fmt::print("{}: pulled down by {:.1f} dB at most and {:.2f} % of the time; {:.1f} LUFS, peak {:.1f} dB\n", _name,
                   Decibels(1 / _least), 100. * _pulled / _blocks, loudness, Decibels(_peak));
        if (!_worst.empty()) fmt::print("  worst after {}\n", fmt::join(_worst, ", "));
        std::vector<std::pair<int, std::string>> most;
        for (const auto& [clip, count] : _counts) most.emplace_back(count, clip);
        std::ranges::sort(most, std::greater());
        for (std::size_t i = 0; i < most.size() && i < 12; ++i) fmt::print("  {:5} {}\n", most[i].first, most[i].second);
        return Decibels(1 / _least);
    }

private:
    static constexpr int modes = EBUR128_MODE_I;

    void Note(const std::string& clip) {
        constexpr std::size_t remembered = 8;
        ++_counts[clip];
        if (_last.size() == remembered) _last.erase(_last.begin());
        _last.push_back(fmt::format("{} {:.2f}", clip, Time::Now()));
        if (std::getenv("LOG")) fmt::print("{} in{}\n", _last.back(), OpenWindows());
    }

    void Hear(const float* samples, std::size_t frames) {
        ebur128_add_frames_float(_state, samples, frames);
        for (std::size_t i = 0; i < frames * 2; ++i) _peak = std::max(_peak, std::abs(samples[i]));
        if (Mixer::Pull() < _least) _least = Mixer::Pull(), _worst = _last;
        ++_blocks, _pulled += Mixer::Pull() < 1;
        if (_wave.is_open())
            _wave.write(reinterpret_cast<const char*>(samples), static_cast<std::streamsize>(frames * 2 * sizeof(float)));
    }

    std::string _name;
    ebur128_state* _state;
    std::ofstream _wave; ///< 32-bit samples, left and right in turn
    std::map<std::string, int> _counts;
    std::vector<std::string> _last, _worst; ///< sounds and when they began: the last ones now, and at the worst moment
    float _least = 1, _peak = 0;
    int _blocks = 0, _pulled = 0;
};

constexpr float MostDecibels = 3;

class Sound : public BattleTest {};
class SoundOfAMorning : public EveningTest {};

} // namespace

TEST_F(Sound, OfAChapter) {
    const int chapter = Chosen("CHAPTER", 12), seed = Chosen("SEED", 1);
    Listener ear(fmt::format("chapter {}", chapter));
    LogIn();
    OpenChapter(*Player, chapter);
    Random::Seed(seed);
    StartChapter(*Player, chapter);
    AutoPlayer player(*Player, Temper::Careful, seed);
    player.ThinkSeconds = 1;
    player.AcceptsRevival = true;
    player.UntilAim();
    MakeHeroFitForChapter();
    ear.Begin();
    player.PlayToTheEnd();
    EXPECT_LT(ear.Report(), MostDecibels);
}

TEST_F(Sound, OfTheTown) {
    Listener ear("the town");
    LogInAdvanced(*Player);
    ear.Begin();
    for (const int tab : {1, 2, 0, 3, 4, 2, 0, 2}) {
        Player->Tap(fmt::format("Panel_Main/List_Bottom/{}", tab));
        Player->Advance(5);
    }
    EXPECT_LT(ear.Report(), MostDecibels);
}

TEST_F(Sound, OfAHundredBalls) {
    constexpr int slime = 100, seconds = 30;
    constexpr std::size_t ballCount = 100;
    Listener ear("100 balls");
    StartBattle();
    ClearBoard();
    for (const GridPoint pos : MapServices::Instance().BasePosLst)
        if (pos.y > MapServices::AtkRow && (pos.x + pos.y) % 12 != 4) Place(slime, pos, 1e9);
    BallServices& balls = BallServices::Instance();
    ear.Begin();
    for (int step = 0, shot = 0; step < seconds * 50; ++step) {
        while (balls.CurBattleBall.size() < ballCount)
            balls.ShotBall(&MyHero(), MyHero().ShotBallAttack->ShotPoint->Position(),
                           ++shot % 3 ? BallServices::NormalBallId : BallServices::GetRandomBallId(),
                           {Random::Range(-1.5f, 1.5f), 1});
        Engine->Frame(Time::FixedDelta);
    }
    EXPECT_LT(ear.Report(), MostDecibels);
}

TEST_F(SoundOfAMorning, WithAllThatHeDoes) {
    if (!std::getenv("KEEP")) GTEST_SKIP() << "KEEP names no evenings";
    const int evening = Chosen("EVENING", 20), seed = Chosen("SEED", 1);
    Wake(std::getenv("KEEP"), evening, evening + 1, seed);
    Listener ear("a morning");
    for (const int tune : {Music::Map, Music::Town}) AudioServices::Instance().PlayBGM(tune); // the last began unheard
    Diary diary;
    Walker me(*Player, Temper::Careful, seed, diary);
    me.Fighter.ThinkSeconds = 1;
    PlaySitting(me);
    for (const std::string& trouble : diary.Troubles) ADD_FAILURE() << trouble;
    EXPECT_LT(ear.Report(), MostDecibels);
}

} // namespace Morvell
