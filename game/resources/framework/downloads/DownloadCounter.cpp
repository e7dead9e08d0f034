#include "game/resources/framework/downloads/DownloadCounter.h"

namespace Morvell::Framework {

DownloadCounter::DownloadCounter(float updateInterval, float recordInterval) {
    SetUpdateInterval(updateInterval);
    SetRecordInterval(recordInterval);
}

void DownloadCounter::SetUpdateInterval(float seconds) {
    CheckValid(seconds > 0, "Update interval");
    _updateInterval = seconds;
    Reset();
}

void DownloadCounter::SetRecordInterval(float seconds) {
    CheckValid(seconds > 0, "Record interval");
    _recordInterval = seconds;
    Reset();
}

void DownloadCounter::RecordDownloadedLength(int downloadedLength) {
    if (downloadedLength <= 0) return;
    if (_nodes.Count() == 0 || _nodes.Last()->ElapseSeconds >= _updateInterval) _nodes.AddLast({});
    _nodes.Last()->DownloadedLength += downloadedLength;
}

void DownloadCounter::Update(float /*elapseSeconds*/, float realElapseSeconds) {
    if (_nodes.Count() == 0) return;
    _accumulator = std::min(_accumulator + realElapseSeconds, _recordInterval);
    _timeLeft -= realElapseSeconds;
    for (DownloadCounterNode& node : _nodes) node.ElapseSeconds += realElapseSeconds;
    while (_nodes.Count() > 0 && _nodes.First()->ElapseSeconds >= _recordInterval) _nodes.RemoveFirst();
    if (_nodes.Count() == 0) return Reset();
    if (_timeLeft > 0) return;
    std::int64_t length = 0;
    for (const DownloadCounterNode& node : _nodes) length += node.DownloadedLength;
    _currentSpeed = _accumulator > 0 ? static_cast<float>(length) / _accumulator : 0;
    _timeLeft += _updateInterval;
}

void DownloadCounter::Reset() {
    _nodes.Clear();
    _currentSpeed = _accumulator = _timeLeft = 0;
}

} // namespace Morvell::Framework
