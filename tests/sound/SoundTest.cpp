/*
 * Checks how sounds keep time, end, fade and mix. Some tests play through AudioSource and let time
 * pass with BeginFrame, while others hand voices straight to the mixer or read clips out of
 * bundles. Mixed samples are floats with left and right in turn, so a block of n frames holds 2n
 * values. The mixer is shared by the whole program, so what one test leaves in it can reach the
 * next, and some tests flush it first.
 */
#include "engine/bundles/Bundle.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <thread>

using namespace Engine;

/// A clip of one loud tone.
static std::shared_ptr<AudioClip> Tone(float seconds, int channels = 1) {
    std::string samples;
    // The two bytes are a 16-bit sample, low byte first: 0x4000 is 16384, and 16384 / 32768 gives
    // the level 0.5 that the tests expect. The length 2 is needed because the bare literal would
    // end at its leading zero byte.
    for (int i = 0; i < seconds * AudioClip::SampleRate * channels; ++i) samples += std::string("\x00\x40", 2);
    return std::make_shared<AudioClip>("tone", samples, channels);
}

class SilentSound : public testing::Test {
protected:
    // In silence the clock is the length handed to BeginFrame, so seconds can pass at once.
    // Sources are locals of the test's body and are gone before the fixture stops the device.
    SilentSound() { AudioDevice::Start(true); }
    ~SilentSound() override { AudioDevice::Stop(); }
};

TEST_F(SilentSound, KeepsTimeByFramesAndEndsExactly) {
    AudioSource source;
    source.SetClip(Tone(0.25f));
    source.Play();
    AudioDevice::BeginFrame(0.1f);
    EXPECT_NEAR(source.Position(), 0.1f, 0.001f);
    source.Pause();
    AudioDevice::BeginFrame(5);
    source.Resume();
    AudioDevice::BeginFrame(0.1f);
    EXPECT_NEAR(source.Position(), 0.2f, 0.001f);
    EXPECT_FALSE(source.HasFinished());
    // This would reach 0.3 seconds, past the clip's 0.25, so the clip ends and its position
    // returns to 0. The 5 seconds of the pause did not count.
    AudioDevice::BeginFrame(0.1f);
    EXPECT_TRUE(source.HasFinished());
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(source.Position(), 0);
    source.Play();
    EXPECT_FALSE(source.HasFinished());
}

TEST_F(SilentSound, EndsWhenShorterThanAFrameAndGoesRoundInALoop) {
    AudioSource blip, music;
    blip.SetClip(Tone(0.0001f));
    blip.Play();
    music.SetClip(Tone(1, 2));
    music.SetLoop(true);
    music.Play();
    AudioDevice::BeginFrame(2.25f);
    EXPECT_TRUE(blip.HasFinished());
    EXPECT_TRUE(music.IsPlaying());
    EXPECT_NEAR(music.Position(), 0.25f, 0.001f);
}

TEST(AudioDeviceTest, TellsTheEndOfWhatADevicePlays) {
    setenv("SDL_AUDIODRIVER", "dummy", 1); // takes samples in real time and throws them away
    AudioDevice::Start(false);
    ASSERT_TRUE(Mixer::IsOpen());
    {
        AudioSource blip, music;
        blip.SetClip(Tone(0.01f));
        blip.Play();
        music.SetClip(Tone(0.05f));
        music.SetLoop(true);
        music.Play();
        // The device takes samples on its own clock, so this waits in real time, about two seconds
        // at the longest.
        for (int i = 0; i < 400 && !blip.HasFinished(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            AudioDevice::BeginFrame(0.005f);
        }
        EXPECT_TRUE(blip.HasFinished());
        EXPECT_TRUE(music.IsPlaying());
    }
    AudioDevice::Stop();
}

TEST(MusicTest, GivesWayToTheNextAndGoesOnWhereItWasLeft) {
    std::vector<float> heard;
    // Each mix replaces the block before it, so heard.back() is the newest sample. The callback
    // refers to a local, so Close has to come before the test returns.
    Mixer::Record({.OnMix = [&](const float* samples, std::size_t frames) { heard.assign(samples, samples + frames * 2); }});
    {
        const std::shared_ptr<AudioClip> town = Tone(5), shop = Tone(5);
        AudioSource music;
        music.SetLoop(true);
        const auto play = [&](const std::shared_ptr<AudioClip>& clip) {
            music.SetClip(clip);
            music.Play();
        };
        play(town);
        AudioDevice::BeginFrame(2);
        play(shop);
        AudioDevice::BeginFrame(0.3f);
        EXPECT_NEAR(heard.back(), 0.5f, 0.01f) << "half of each";
        AudioDevice::BeginFrame(1);
        EXPECT_NEAR(music.Position(), 1.3f, 0.01f);
        play(town);
        AudioDevice::BeginFrame(0.1f);
        // Town was left at 2 seconds, ran on for 0.6 while it faded out, and has now played 0.1
        // more.
        EXPECT_NEAR(music.Position(), 2.7f, 0.01f) << "it had sunk for a moment";
        music.Restart();
        AudioDevice::BeginFrame(0.1f);
        EXPECT_NEAR(music.Position(), 0.1f, 0.01f);
        music.Pause();
        AudioDevice::BeginFrame(1);
        // Read after a whole second, when the fade is over and the position rests.
        const float place = music.Position();
        AudioDevice::BeginFrame(1);
        EXPECT_EQ(heard.back(), 0);
        music.Resume();
        AudioDevice::BeginFrame(0.3f);
        EXPECT_NEAR(heard.back(), 0.25f, 0.01f) << "it comes back as softly as it went";
        EXPECT_NEAR(music.Position(), place + 0.3f, 0.01f);
    }
    Mixer::Close();
}

TEST(MixerTest, BeginsAfterItsDelayHoweverLongAFrameIs) {
    std::vector<float> heard;
    Mixer::Record({.OnMix = [&](const float* samples, std::size_t frames) {
        heard.insert(heard.end(), samples, samples + frames * 2);
    }});
    {
        AudioDevice::BeginFrame(0.01f); // what an earlier test has left
        heard.clear();
        AudioSource blip;
        blip.SetClip(Tone(1));
        blip.Play(0.05f);
        // The delay of 0.05 ends inside the third frame, which covers 0.04 to 0.06. A start
        // rounded to whole frames would miss the expected time.
        for (int frame = 0; frame < 5; ++frame) AudioDevice::BeginFrame(0.02f);
    }
    Mixer::Close();
    const auto first = std::ranges::find_if(heard, [](float sample) { return sample != 0; }) - heard.begin();
    EXPECT_NEAR(static_cast<float>(first / 2) / AudioClip::SampleRate, 0.052f, 0.001f) << "the mixer looks 2 ms ahead";
}

TEST(AudioClipTest, ComesFromABundleAndOutlivesIt) {
    BundleWriter writer;
    // The explicit length keeps the zero bytes of the header. The 400 bytes after it make 100
    // frames of four bytes, two channels of 16 bits.
    writer.Add("good", "sound", std::string("SND1\2\0\0\0", 8) + std::string(400, '\x10'));
    writer.Add("bad", "sound", "no sound at all");
    std::shared_ptr<Bundle> bundle = Bundle::OpenBytes(writer.Finish());
    const std::shared_ptr<AudioClip> clip = bundle->Load<AudioClip>("good");
    EXPECT_EQ(bundle->Load<AudioClip>("bad"), nullptr);
    bundle = nullptr;
    ASSERT_NE(clip, nullptr);
    EXPECT_EQ(clip->FrameCount(), 100u);
    float left = 0, right = 0;
    clip->Read(99, left, right);
    EXPECT_GT(left, 0);
}

TEST(AudioClipTest, DamagedMusicIsSilent) {
    BundleWriter writer;
    writer.Add("tune", "sound", std::string("OGG1\2\0\0\0\xff\0\0\0", 12) + "no music at all");
    MusicStream stream(Bundle::OpenBytes(writer.Finish())->Load<AudioClip>("tune"));
    // Both start at 1 so that a Next that writes nothing would be noticed.
    float left = 1, right = 1;
    stream.Rewind();
    stream.Next(left, right);
    EXPECT_EQ(left, 0);
    EXPECT_EQ(right, 0);
}

TEST(MixerTest, StopsWithoutAClickAndForgetsWhatHasEnded) {
    std::vector<float> silence(2 * 5 * AudioClip::SampleRate); // an earlier test may have been loud
    Mixer::Mix(silence.data(), silence.size() / 2);
    const auto voice = std::make_shared<AudioVoice>();
    voice->Clip = Tone(0.5f);
    voice->Gain = 1;
    Mixer::AddVoice(voice);
    std::vector<float> samples(2 * 1024);
    Mixer::Mix(samples.data(), 1024);
    EXPECT_NEAR(samples.back(), 0.5f, 0.01f);

    voice->IsLeaving = true;
    float last = samples.back(), largestStep = 0;
    Mixer::Mix(samples.data(), 1024);
    for (std::size_t i = 0; i < samples.size(); i += 2) {
        largestStep = std::max(largestStep, std::abs(samples[i] - last));
        last = samples[i];
    }
    // Falling from 0.5 to 0 in steps below 0.01 takes more than 50 frames; an abrupt stop would be
    // a single step of 0.5.
    EXPECT_LT(largestStep, 0.01f);
    EXPECT_EQ(last, 0);
    // Only the test still holds the voice, so the mixer has let go of it.
    EXPECT_EQ(voice.use_count(), 1);
}

TEST(MixerTest, FiftySoundsAtOnceAreTurnedDownAndNotCutOff) {
    std::string wave; // a triangle: when its tips are cut off, the middle of its flanks is too loud
    for (int i = 0; i < 4000; ++i) wave += {'\0', static_cast<char>(std::abs(i % 128 - 64) * 2 - 64)};
    const auto clip = std::make_shared<AudioClip>("hit", wave, 1);
    for (int i = 0; i < 50; ++i) {
        const auto voice = std::make_shared<AudioVoice>();
        voice->Clip = clip;
        voice->Gain = 1;
        Mixer::AddVoice(voice);
    }
    std::vector<float> samples(2 * 4096);
    Mixer::Mix(samples.data(), 4096);
    EXPECT_LT(std::ranges::max(samples), 1);
    EXPECT_GT(std::ranges::min(samples), -1);
    constexpr int behind = AudioClip::SampleRate / 500; // the mixer looks so far ahead
    // Frame 1280 is ten periods of 128 and so a tip; 16 frames later the wave is at 32 of 64, half
    // as high. Fifty voices add up to 25 and 12.5 there, so plain clipping would flatten both to 1
    // and make the ratio 1.
    EXPECT_NEAR(samples[2 * (1296 + behind)] / samples[2 * (1280 + behind)], 0.5f, 0.02f);
    Mixer::Mix(samples.data(), 1);
}
