#pragma once
// Plays the game's music and sounds by the ids of the sound table. Silent until the first login of a run.
//
//     AudioServices::Instance().PlaySound_Btn();
//     AudioServices::Instance().Play2DSound(12001, this, [this] { ShowNext(); });
//     AudioServices::Instance().PlayBGM(10000);
//
// The two mute switches belong to the device and are kept; what is paused is not.

#include "engine/base/Math.h"
#include "game/app/sound/SoundServices.h"

#include <memory>
#include <vector>

namespace Morvell {

class AudioServices : public Singleton<AudioServices> {
public:
    AudioServices();

    using Action = std::function<void()>;

    void InitData();    ///< at the first login of a run
    void RefreshData(); ///< at each login: the switches
    void Update();      ///< each frame

    /// Plays a sound once and runs `action` at its end, if `owner` still lives. False when nothing plays: the row is
    /// unknown (`action` never runs), ten of the same play already (neither), or its clip is missing (`action` has
    /// run).
    bool Play2DSound(int id, Ref<RefTarget> owner, Action action);
    bool Play2DSound(int id) { return Play2DSound(id, this, {}); }
    /// The same at a place of the scene: it comes from that side when the player has switched this on.
    void PlaySound(int id, Vec3 pos, Ref<RefTarget> owner, Action action = {});
    void PlaySound_Btn() { Play2DSound(11000); }
    void PlayBtnSound() { Play2DSound(20074); } ///< a second button's
    /// One after the other.
    void PlayAudioToTime(int time, int id);

    /// The same music goes on playing, and what has given way goes on where it was; only a boss's begins anew each time.
    /// An unknown one changes nothing.
    void PlayBGM(int id, bool loop = true);
    void SetBGMLoop(bool loop) { _bgm.SetLoop(loop); }
    float GetBgmVolume() const { return _bgm.Volume(); }
    /// Fades the music to `value` over `time` seconds, in ten steps.
    void BGMVolumeLerp(float time, float value);

    bool IsMute() const { return _isMute; }
    bool IsBGMMute() const { return _isBGMMute; }
    void SetMute(bool isMute);
    void SetBGMMute(bool isMute);
    /// The sounds that play now; the switches stay.
    void MuteAllAudioSource(bool isMute);
    void ChangeMute() { SetMute(!_isMute); }
    void ChangeBGMute() { SetBGMMute(!_isBGMMute); }

    /// True when that changes something.
    bool PauseBGMAudioSource(bool isPause);
    /// The sounds of the common bundle, clicks above all, go on.
    void PauseEffectAudioSource(bool isPause);
    void PauseAllAudioSource(bool isPause, const Action& complete = {});
    /// Without volume the sounds that play now are silent to their end, but for those of the common bundle.
    void SetIdleEffectSoundsVolume(bool haveVolume);

    /// A setting that is kept and changes no volume.
    int GetCurrentVolume() const;
    void SetVolume(int volume);

private:
    struct Effect {
        AudioSource Source;
        const SoundConfig* Config = nullptr;
        Ref<RefTarget> Owner;
        Action Complete;
        bool IsCommon() const { return Config->ABName == "Sound"; }
        bool HasEnded() const;
    };

    bool _isLoaded = false;
    bool _isMute = false, _isBGMMute = false;
    bool _isEffectPause = false, _isBGMPause = false;
    int _curBGMId = 0;
    AudioSource _bgm;
    std::vector<std::unique_ptr<Effect>> _playingAudio; ///< in the order in which they started
    std::vector<std::unique_ptr<Effect>> _effectAudioPool;
};

} // namespace Morvell
