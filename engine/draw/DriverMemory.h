#pragma once
// A driver that draws in software keeps its textures in the program's memory. Fresh memory comes from the system in pieces
// of 4 KB, which can cost several times as much time as the pixels that go there. So it comes in large pieces while nothing
// moves yet, and what textures leave is taken over by others.

namespace Engine::DriverMemory {

/// Once such a driver has started: what the heap grows by comes in large pieces, and stays when it is freed.
void Reserve();

/// Fetches the next of those pieces; called once a frame.
void FetchAhead();

/// While it lives, new textures lie in the heap. Else what is so large comes fresh from the system and goes back there.
class ForTextures {
public:
    ForTextures();
    ~ForTextures();
    ForTextures(const ForTextures&) = delete;
};

/// Gives the gaps in the heap back to the system if the whole program holds much memory. Else the next textures fill them.
void ReturnGapsAboveLimit();

} // namespace Engine::DriverMemory
