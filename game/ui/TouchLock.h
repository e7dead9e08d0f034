#pragma once
// Keeps all touches away while a window waits; locking or freeing twice counts once.

namespace Morvell {

class TouchLock {
public:
    void Set(bool isLocked);
    bool IsSet() const { return _isLocked; }

private:
    bool _isLocked = false;
};

} // namespace Morvell
