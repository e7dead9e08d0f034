/*
 * Counts hits for each kind of outcome and grants one only once its count has passed a fixed
 * threshold, which starts that count again; whole sets of counts can be copied in and out.
 */
#include "game/battle/attributes/PropertityLimit.h"

namespace Morvell {
namespace {

/// An outcome is granted only while its count is above this.
const PropertityLimit::Counts LimitData = {
    {PropertityType::Dodge, 1}, {PropertityType::Crit, 10}, {PropertityType::SuperCrit, 100}};

} // namespace

void PropertityLimit::AddPower(PropertityType type) { ++Limit[type]; }
void PropertityLimit::PowerSucces(PropertityType type) { Limit[type] = 0; }

bool PropertityLimit::GetPower(PropertityType type) {
    // With the threshold of 1 for Dodge, a count of 1 is refused and kept, while 2 is granted and
    // goes back to 0.
    if (Limit[type] <= LimitData.at(type)) return false;
    PowerSucces(type);
    return true;
}

void PropertityLimit::ResetData() {
    for (const auto& [type, threshold] : LimitData) Limit[type] = 0;
}

void PropertityLimit::ChangeOtherData(Counts& other) const {
    for (const auto& [type, count] : Limit) other[type] = count;
}

void PropertityLimit::SetData(const Counts& data) {
    for (const auto& [type, count] : data) Limit[type] = count;
}

} // namespace Morvell
