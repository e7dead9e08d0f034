// Sounds by the sound table, on a clock that the test turns.

#include "tests/app/AccountFixture.h"
#include "game/app/sound/AudioServices.h"

using namespace Morvell;

namespace {
// Plays sounds from a small table of its own, with silent clips made in memory. Time passes only
// through Advance, and Count notes in Ended how many sounds have told their end.
class AppSound : public AccountTest {
protected:
    AppSound() {
        SetTables({{"SoundConfig", "Id\tClipName\tABName\tDuration\tSpatialBlend\tPriority\n"
                                   "1\tlong\tSound\t1\t0\t0\n"
                                   "2\tlong\tSound\t0.5\t0\t1\n"
                                   "3\tmissing\tSound\t1\t0\t0\n"
                                   "4\tempty\tSound\t1\t0\t0\n"
                                   "5\tlong\tMonster\t1\t0\t0\n"
                                   "20074\tlong\tSound\t1\t0\t0\n"}});
        SoundServices::Instance().SetClipLoader([](const std::string& bundle, const std::string& clip) {
            // Row 5 names the bundle Monster, so the loader finds nothing for it, just as for the
            // missing clip of row 3.
            if (clip == "missing" || bundle != "Sound") return std::shared_ptr<AudioClip>();
            const std::size_t length = clip == "empty" ? 0 : AudioClip::SampleRate; // a second
            // Each sample takes two bytes, all zero here.
            return std::make_shared<AudioClip>(clip, std::string(length * 2, '\0'), 1);
        });
    }
    // Time goes in steps of a tenth, and the device moves on before the service looks for sounds
    // that have ended.
    void Advance(float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) {
            AudioDevice::BeginFrame(0.1f);
            Audio.Update();
        }
    }
    AudioServices& Audio = AudioServices::Instance();
    RefTarget Owner;
    int Ended = 0;
    std::function<void()> Count = [this] { ++Ended; };
};
} // namespace

TEST_F(AppSound, IsSilentBeforeTheFirstLogin) {
    // Before InitData a sound is refused and its end is not told either.
    EXPECT_FALSE(Audio.Play2DSound(1, &Owner, Count));
    EXPECT_EQ(Ended, 0);
}

TEST_F(AppSound, EndsWhenItsRowSays) {
    ExpectError("id:3 name:missing");
    ExpectError("没有找到配置ID   99");
    Audio.InitData();
    EXPECT_TRUE(Audio.Play2DSound(1, &Owner, Count));
    EXPECT_TRUE(Audio.Play2DSound(2, &Owner, Count));
    EXPECT_TRUE(Audio.Play2DSound(4, &Owner, Count)) << "a clip without length must end, too";
    // The empty clip of row 4 ends first, row 2 after its 0.5 seconds and row 1 after a full
    // second. The checks fall at about 0.2, 0.7 and 1.2 seconds.
    Advance(0.2f);
    EXPECT_EQ(Ended, 1);
    Advance(0.5f);
    EXPECT_EQ(Ended, 2);
    Advance(0.5f);
    EXPECT_EQ(Ended, 3);
    EXPECT_FALSE(Audio.Play2DSound(3, &Owner, Count));
    EXPECT_EQ(Ended, 4) << "what waits for a missing clip goes on at once";
    // An id without a row is refused without a call, unlike a missing clip, whose waiting caller
    // is called at once.
    EXPECT_FALSE(Audio.Play2DSound(99, &Owner, Count));
    EXPECT_EQ(Ended, 4);
}

TEST_F(AppSound, MayStartTheNextAtItsEnd) {
    Audio.InitData();
    // Each end starts another sound from inside Update, so the list of playing sounds changes
    // while ends are being told.
    for (int i = 0; i < 10; ++i) Audio.Play2DSound(1, &Owner, [this] {
        ++Ended;
        Audio.Play2DSound(1, &Owner, Count);
    });
    EXPECT_FALSE(Audio.Play2DSound(1, &Owner, Count)) << "ten of the same are enough";
    EXPECT_TRUE(Audio.Play2DSound(2, &Owner, {})) << "important ones always play";
    Advance(1.2f);
    EXPECT_EQ(Ended, 10);
    // The ten followers began after about one second and end after about two, which brings the
    // count from 10 to 20.
    Advance(1.2f);
    EXPECT_EQ(Ended, 20) << "each end makes room for the next";
}

TEST_F(AppSound, LetsOneSpeakForAllThatBeginWithIt) {
    Audio.InitData();
    EXPECT_TRUE(Audio.Play2DSound(1));
    EXPECT_FALSE(Audio.Play2DSound(1)) << "it would only be louder";
    EXPECT_TRUE(Audio.Play2DSound(1, &Owner, Count)) << "somebody waits for its end";
    // Only a new frame lets the same sound begin again without a callback.
    Time::BeginFrame(0.1f);
    EXPECT_TRUE(Audio.Play2DSound(1));
}

TEST_F(AppSound, ForgetsWhoIsGone) {
    Audio.InitData();
    auto window = std::make_unique<RefTarget>();
    Audio.Play2DSound(1, window.get(), Count);
    // The callback belongs to its owner: once that is destroyed, the end of the sound calls
    // nobody.
    window.reset();
    Advance(2);
    EXPECT_EQ(Ended, 0);
}

TEST_F(AppSound, MutesWhatPlaysAndFindsClipsInTheProgram) {
    Audio.InitData();
    Audio.PlayBtnSound();
    Audio.MuteAllAudioSource(true);
    // Muting the sources leaves the saved switch alone, and new sounds can still start.
    EXPECT_FALSE(Audio.IsMute()) << "the switch stays";
    EXPECT_TRUE(Audio.Play2DSound(1, &Owner, Count));
    SoundServices& sounds = SoundServices::Instance();
    EXPECT_TRUE(sounds.TryGetAudioClipFromResource(5)) << "its own bundle is not there";
    EXPECT_EQ(sounds.TryGetAudioClipFromResource(5), sounds.TryGetAudioClip(*ConfigService::Get<SoundConfig>(5)));
    EXPECT_FALSE(sounds.TryGetAudioClipFromResource(3));
}

TEST_F(AppSound, KeepsTheSwitches) {
    Audio.InitData();
    Audio.ChangeMute();
    // The Audio reference belongs to the instance before this call, so the lines below ask for the
    // new one.
    AudioServices::ReCreateInstance();
    AudioServices::Instance().InitData();
    EXPECT_TRUE(AudioServices::Instance().IsMute());
    EXPECT_FALSE(AudioServices::Instance().IsBGMMute());
}
