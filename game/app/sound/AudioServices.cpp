/*
 * Starts sound effects and one music track, follows the effects to their end, and applies mute and
 * pause to both. Play2DSound asks Repeats whether and how a sound may begin, gets its clip from
 * SoundServices and puts an Effect on the playing list. Update takes ended effects off that list,
 * returns them to a pool and runs their actions. InitData has to come first, since Play2DSound and
 * PlayBGM return at once until then. Without regular calls of Update no action runs at a sound's
 * end, and the limit on identical sounds fills up.
 */
#include "game/app/sound/AudioServices.h"

#include "engine/base/Log.h"
#include "engine/scene/Camera.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/sound/Music.h"
#include "game/app/sound/Repeats.h"
#include "game/config/ConfigService.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
constexpr int PlayingIdenticalCount = 10;

const SoundConfig* RowOf(int id) {
    const SoundConfig* config = ConfigService::Get<SoundConfig>(id);
    if (!config) LogError("没有找到配置ID   {}", id);
    return config;
}
} // namespace

// Duration is a share of the clip's length: at 0.5 a clip of 2 seconds ends after 1.
bool AudioServices::Effect::HasEnded() const {
    return Source.HasFinished() || Source.Position() >= Source.Clip()->Length() * Config->Duration;
}

AudioServices::AudioServices() = default;

void AudioServices::InitData() {
    RefreshData();
    _isLoaded = true;
}

// The setters store the value again, the same one just read; what counts here is that fields and
// sources follow it.
void AudioServices::RefreshData() {
    SetMute(PlayerDataServices::Instance().IsEffectMute);
    SetBGMMute(PlayerDataServices::Instance().IsBGMMute);
}

void AudioServices::Update() {
    // What ends leaves the list before its action runs: the action may start the next sound.
    for (std::size_t i = 0; i < _playingAudio.size();) {
        if (!_playingAudio[i]->HasEnded()) {
            ++i;
            continue;
        }
        std::unique_ptr<Effect> ended = std::move(_playingAudio[i]);
        // The index stays, because the next effect slides into place i.
        _playingAudio.erase(_playingAudio.begin() + static_cast<std::ptrdiff_t>(i));
        ended->Source.Stop();
        // Both are taken out before the effect is reused: the action may call Play2DSound, which
        // takes this very effect from the back of the pool and overwrites them.
        const Action complete = std::exchange(ended->Complete, nullptr);
        const Ref<RefTarget> owner = std::exchange(ended->Owner, nullptr);
        _effectAudioPool.push_back(std::move(ended));
        if (complete && owner) Guarded(complete);
    }
}

bool AudioServices::Play2DSound(int id, Ref<RefTarget> owner, Action action) {
    if (!_isLoaded) return false;
    const SoundConfig* config = RowOf(id);
    if (!config) return false;
    const auto isSame = [config](const auto& effect) { return effect->Config == config; };
    // Rows are compared by address. While ten of a row play, an eleventh is refused unless its
    // Priority is above 0.
    if (config->Priority <= 0 && std::ranges::count_if(_playingAudio, isSame) >= PlayingIdenticalCount) return false;
    // A sound with an action skips this check, since a refusal would drop the action and whatever
    // waits for it.
    if (config->Priority <= 0 && !action && !Repeats::Instance().MayBegin(id)) return false;

    std::shared_ptr<AudioClip> clip = SoundServices::Instance().TryGetAudioClip(*config);
    if (!clip) {
        // Run at once, so that a chain such as PlayAudioToTime goes on without the clip.
        if (action) action();
        return false;
    }
    if (_effectAudioPool.empty()) _effectAudioPool.push_back(std::make_unique<Effect>());
    std::unique_ptr<Effect> effect = std::move(_effectAudioPool.back());
    _effectAudioPool.pop_back();
    effect->Config = config;
    effect->Owner = std::move(owner);
    effect->Complete = std::move(action);
    // Begin reserves the gap until the next start, so it comes after the last possible refusal. A
    // pooled source was used before; volume, pan and mute are therefore set anew.
    Repeats::Take take = Repeats::Instance().Begin(id, std::move(clip));
    effect->Source.SetClip(std::move(take.Clip));
    effect->Source.SetVolume(take.Volume);
    effect->Source.SetPan(0);
    effect->Source.SetMute(_isMute);
    effect->Source.Play(take.Delay);
    // A sound begun during a pause waits for PauseEffectAudioSource(false) like the others.
    if (_isEffectPause && !effect->IsCommon()) effect->Source.Pause();
    _playingAudio.push_back(std::move(effect));
    return true;
}

void AudioServices::PlaySound(int id, Vec3 pos, Ref<RefTarget> owner, Action action) {
    // Only after a true result is the last entry of the list this sound.
    if (!Play2DSound(id, std::move(owner), std::move(action)) || PlayerDataServices::Instance().IsOpenSpatialBlend != 1)
        return;
    // Maps the view's width to a pan from -1 to 1: x 600 of 800 gives 0.5.
    if (const Ref<Camera> camera = Camera::Main())
        _playingAudio.back()->Source.SetPan(camera->WorldToScreen(pos).x / camera->ViewSize().x * 2 - 1);
}

// Here time is a count: 3 plays, then each end starts the next with one less, until 0 stops. A
// refused start ends the chain.
void AudioServices::PlayAudioToTime(int time, int id) {
    if (time > 0) Play2DSound(id, this, [this, time, id] { PlayAudioToTime(time - 1, id); });
}

void AudioServices::PlayBGM(int id, bool loop) {
    if (!_isLoaded) return;
    if (id == _curBGMId && loop == _bgm.IsLooping()) {
        PauseBGMAudioSource(false);
        return;
    }
    const SoundConfig* config = RowOf(id);
    std::shared_ptr<AudioClip> clip = config ? SoundServices::Instance().TryGetAudioClip(*config) : nullptr;
    if (!clip || clip == SoundServices::Instance().GetDefaultSound()) return; // a tick is no music
    // Set only once a clip is found, so a failed call leaves the old track current.
    _curBGMId = id;
    _bgm.SetClip(std::move(clip));
    _bgm.SetLoop(loop);
    _bgm.SetMute(_isBGMMute);
    _bgm.Play();
    if (id == Music::Boss) _bgm.Restart(); // it announces him
    _isBGMPause = false;
}

void AudioServices::BGMVolumeLerp(float time, float value) {
    // Fixed from the volume at the call: from 1 to 0 in 2 seconds it is -0.1 every 0.2 seconds.
    // Setting the value itself at the end removes rounding errors.
    const float step = (value - _bgm.Volume()) / 10;
    TimerService::Instance().Decrease(
        this, time, [this, value] { _bgm.SetVolume(value); }, time / 10,
        [this, step] {
            _bgm.SetVolume(_bgm.Volume() + step);
            return false;
        });
}

void AudioServices::SetMute(bool isMute) {
    _isMute = isMute;
    PlayerDataServices::Instance().IsEffectMute.SetValue(isMute);
    MuteAllAudioSource(isMute);
}

// Leaves _isMute alone, so sounds begun later follow the switch again.
void AudioServices::MuteAllAudioSource(bool isMute) {
    for (const auto& effect : _playingAudio) effect->Source.SetMute(isMute);
}

void AudioServices::SetBGMMute(bool isMute) {
    _isBGMMute = isMute;
    PlayerDataServices::Instance().IsBGMMute.SetValue(isMute);
    _bgm.SetMute(isMute);
}

bool AudioServices::PauseBGMAudioSource(bool isPause) {
    if (isPause == _isBGMPause) return false;
    _isBGMPause = isPause;
    if (isPause) _bgm.Pause();
    else _bgm.Resume();
    return true;
}

void AudioServices::PauseEffectAudioSource(bool isPause) {
    if (isPause == _isEffectPause) return;
    _isEffectPause = isPause;
    for (const auto& effect : _playingAudio) {
        if (effect->IsCommon()) continue;
        if (isPause) effect->Source.Pause();
        else effect->Source.Resume();
    }
}

void AudioServices::PauseAllAudioSource(bool isPause, const Action& complete) {
    PauseEffectAudioSource(isPause);
    // The action depends on the music alone: if that was already in the wanted state, it does not
    // run.
    if (PauseBGMAudioSource(isPause) && complete) complete();
}

void AudioServices::SetIdleEffectSoundsVolume(bool haveVolume) {
    for (const auto& effect : _playingAudio)
        if (!effect->IsCommon()) effect->Source.SetVolume(haveVolume ? 1.0f : 0.0f);
}

int AudioServices::GetCurrentVolume() const { return PlayerDataServices::Instance().CurrentVolume; }
void AudioServices::SetVolume(int volume) { PlayerDataServices::Instance().CurrentVolume.SetValue(volume); }

} // namespace Morvell
