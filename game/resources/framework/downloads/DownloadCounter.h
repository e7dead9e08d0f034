#pragma once
// The speed of downloads: the bytes of the last `recordInterval` seconds, worked out anew each `updateInterval`.

#include "game/resources/framework/utility/GameLinkedList.h"

namespace Morvell::Framework {

class DownloadCounter {
public:
    DownloadCounter(float updateInterval, float recordInterval);
    void SetUpdateInterval(float seconds);
    void SetRecordInterval(float seconds);

    /// Bytes a second.
    float CurrentSpeed() const { return _currentSpeed; }
    void RecordDownloadedLength(int downloadedLength);
    void Update(float elapseSeconds, float realElapseSeconds);
    void Reset();

private:
    struct DownloadCounterNode {
        std::int64_t DownloadedLength = 0;
        float ElapseSeconds = 0;
    };
    GameLinkedList<DownloadCounterNode> _nodes; ///< the oldest first
    float _updateInterval = 0, _recordInterval = 0;
    float _currentSpeed = 0, _accumulator = 0, _timeLeft = 0;
};

} // namespace Morvell::Framework
