/*
 * Holds the progress of one task and moves it from doing to completed. Daily tasks take reports
 * through AddValue and CheckMaxValue, the others copy a counter through the two Sync methods.
 * Reach compares a new value with the target and, like OnTaskCompleted, tells TaskService of the
 * change.
 */
#include "game/activities/tasks/TaskData.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/TaskRows.h"
#include "game/equipment/EquipServices.h"

#include <algorithm>

namespace Morvell {

namespace {
std::string GetEquipQualityText(int quality) { return EquipServices::GetEquipQualityLanguage(quality, true); }

bool Feeds(const Task_WebInfo& counter, const TaskConfig& task) {
    return counter.type == static_cast<int>(task.Type) && counter.code >= task.Code;
}
} // namespace

TaskData::TaskData(const TaskConfig& config) : TaskID(config.Id), _config(&config) {}

TaskType TaskData::GetTaskType() const { return _config->Type; }
TaskGroup TaskData::GetTaskGroup() const { return _config->Group; }

// Sets the state as well as the value, so a completed task given less than its target falls back
// to Doing. A value below the target fits an int.
void TaskData::Reach(std::int64_t value) {
    if (value >= _config->Value) return OnTaskCompleted();
    Value = static_cast<int>(value);
    State = TaskState::Doing;
    TaskService::Instance().AddChangedTaskData(*this);
}

bool TaskData::AddValue(int code, int value) {
    if (State != TaskState::Doing || code < _config->Code) return false;
    // Added in 64 bits, so that the sum cannot overflow before Reach compares it.
    Reach(std::int64_t{Value} + value);
    return true;
}

bool TaskData::CheckMaxValue(int code, int maxValue) {
    if (State != TaskState::Doing || code < _config->Code) return false;
    // A level that does not raise Value is ignored unless it meets the target. With target 10 and
    // Value 6, 5 is refused, 8 is taken and 10 completes the task.
    if (maxValue < _config->Value && maxValue <= Value) return false;
    Reach(maxValue);
    return true;
}

void TaskData::SyncWebData(const Task_WebInfo& counter) {
    if (!Feeds(counter, *_config)) return;
    // A task past Doing shows its full target and keeps its state. The last branch writes Value
    // without telling TaskService of a change.
    if (State != TaskState::Doing)
        Value = _config->Value;
    else if (counter.value >= _config->Value)
        OnTaskCompleted();
    else
        Value = counter.value;
}

void TaskData::SyncWebDataForce(const Task_WebInfo& counter) {
    // Received is final here, or a claimed task could become claimable again.
    if (Feeds(counter, *_config) && State != TaskState::Received) Reach(counter.value);
}

void TaskData::OnTaskCompleted() {
    Value = _config->Value;
    State = TaskState::Completed;
    TaskService::Instance().AddChangedTaskData(*this);
}

void TaskData::ResetValue() { Reach(0); }

std::vector<ItemData> TaskData::GetAwardMeg() const {
    return AwardServices::Instance().GetShownAward(_config->Rewards);
}

ItemData TaskData::GetAwardMeg(int index) const {
    const std::vector<ItemData> things = GetAwardMeg();
    return index >= 0 && index < std::ssize(things) ? things[index] : ItemData();
}

// The max keeps a target of 0 from dividing by zero; 3 of 4 gives 0.75.
float TaskData::GetValuePro() const { return static_cast<float>(Value) / std::max(1, _config->Value); }
Task_WebInfo TaskData::GetTaskInfo() const { return {static_cast<int>(_config->Type), _config->Code, Value}; }
Task_WebData TaskData::OutWebData() const { return {TaskID, static_cast<int>(State), Value}; }

std::string TaskData::Description() const {
    const int text = _config->TextID, target = _config->Value, code = _config->Code;
    // Asked before the test for code 0, because here 0 is a real code and names grade A; codes
    // above 2 read as SS.
    if (_config->Type == TaskType::GetGradePet) {
        constexpr const char* grades[] = {"A", "S", "SS"};
        return LanguageHelper::GetLanguageFormat(text, {target, grades[std::clamp(code, 0, 2)]});
    }
    if (code == 0) return LanguageHelper::GetLanguageFormat(text, {target});
    switch (_config->Type) {
    case TaskType::DressGradeEquip:
    case TaskType::GetFireQualityPet:
    case TaskType::GetIceQualityPet:
    case TaskType::GetThunderQualityPet:
    case TaskType::GetLightQualityPet:
        return LanguageHelper::GetLanguageFormat(text, {target, GetEquipQualityText(code)});
    case TaskType::GetGradeEquip:
        return LanguageHelper::GetLanguageFormat(text, {GetEquipQualityText(code)});
    default:
        return LanguageHelper::GetLanguageFormat(text, {target, code});
    }
}

void TaskData::SetUiData(const Ref<UiText>& describe, const Ref<UiProgressBar>& pro) const {
    // If the text cannot be made, the ids are logged and the bar is still filled.
    if (!Guarded([&] { describe->SetText(Description()); }))
        LogError("文本赋值错误\ntaskID:{}  LanguageID:{}", TaskID, _config->TextID);
    pro->SetMax(_config->Value);
    pro->SetValue(Value);
}

} // namespace Morvell
