#pragma once
// Values that many read and write by a plain name. Each game begins with them anew, as it does with its services.
//
//     static inline float& GameScacle = PlainValues::New(1.0f);

#include <functional>

namespace Morvell {

class PlainValues {
public:
    /// It lives as long as the program.
    template <class T> static T& New(T start) {
        T* value = new T(start);
        AtReset([value, start] { *value = start; });
        return *value;
    }
    /// All are what they were at the start: the game has ended.
    static void ResetAll();

private:
    static void AtReset(std::function<void()> putBack);
};

} // namespace Morvell
