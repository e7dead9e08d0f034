/*
 * Loads a picture file and gives it to the window whose GL context is current, so that context
 * must be made current first.
 */
#include "engine/draw/WindowIcon.h"

#include "engine/base/Log.h"

#include <SDL.h>
#include <SDL_image.h>

namespace Engine {

void SetWindowIcon(const Path& pngFile) {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    if (!window) return;
    SDL_Surface* icon = IMG_Load(pngFile.c_str());
    if (!icon) return LogWarning("the window has no icon: {}", SDL_GetError());
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

} // namespace Engine
