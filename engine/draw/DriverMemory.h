#pragma once
// A driver that draws in software keeps its textures in the program's memory. Fresh memory comes from the system in pieces
// of 4 KB, each when it is first touched, which can cost several times as much time as the pixels that go there. So it is
// fetched while nothing moves yet, and what textures leave is taken over by others. (Asking for large pieces would be
// cheaper still, but drawing from them takes a fifth longer.)

namespace Engine::DriverMemory {

/// Once such a driver has started: the heap grows, and keeps what is freed.
void Reserve();

/// Fetches some of the memory that textures are going to take; called once a frame, until all is there.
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
