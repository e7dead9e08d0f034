/*
 * Turns the bytes of a WAV file into a clip: SDL parses them, then an audio stream converts them
 * to 16-bit samples at the clip rate, with at most two channels.
 */
#include "engine/sound/WavFile.h"

#include <SDL.h>

#include <algorithm>

namespace Engine {

std::shared_ptr<AudioClip> DecodeWav(std::string name, std::string_view bytes) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 size = 0;
    // The 1 lets SDL free the reader, on failure too.
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &data, &size))
        return nullptr;
    const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> owner(data, SDL_FreeWAV);

    // Mono stays mono; more than two channels are mixed down to two by the stream.
    const int channels = std::min<int>(spec.channels, 2);
    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> stream(
        SDL_NewAudioStream(spec.format, spec.channels, spec.freq, AUDIO_S16SYS, static_cast<Uint8>(channels),
                           AudioClip::SampleRate),
        SDL_FreeAudioStream);
    if (!stream || SDL_AudioStreamPut(stream.get(), data, static_cast<int>(size)) != 0) return nullptr;
    // Tells the converter that no more input comes, so that it gives out the tail it holds back
    // for resampling; the size is asked only after this.
    SDL_AudioStreamFlush(stream.get());
    std::string samples(static_cast<std::size_t>(SDL_AudioStreamAvailable(stream.get())), '\0');
    SDL_AudioStreamGet(stream.get(), samples.data(), static_cast<int>(samples.size()));
    return samples.empty() ? nullptr : std::make_shared<AudioClip>(std::move(name), std::move(samples), channels);
}

} // namespace Engine
