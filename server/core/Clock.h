#pragma once
// The server's clock. Days and months are those of its zone.

#include <cstdint>
#include <optional>

namespace Morvell::Server {

class Clock {
public:
    static constexpr std::int64_t Hour = 3600, Day = 24 * Hour;

    /// Ahead of the device's clock by `offset` seconds. Without a zone it takes the device's.
    Clock(std::int64_t offset, std::optional<int> zoneHours);

    std::int64_t Now() const;
    int ZoneHours() const { return _zoneHours; }
    /// When the day of a time began.
    std::int64_t DayBegin(std::int64_t time) const;
    /// Its month as 202612, and its day from 1.
    int Month(std::int64_t time) const;
    int DayOfMonth(std::int64_t time) const;

private:
    std::int64_t _offset;
    int _zoneHours;
};

} // namespace Morvell::Server
