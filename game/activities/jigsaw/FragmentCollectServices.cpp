/*
 * Keeps the state of one jigsaw run and answers from it whether the run is open, how many parts
 * are lit and which rewards can be claimed. LightJigsaw and ReceiveSpringFestival send requests
 * and leave the state alone; AddFragment and ReceiveSpringFestivalComplete write the outcome into
 * it. Without a run the queries answer closed, zero or already claimed, and the requests do
 * nothing.
 */
#include "game/activities/jigsaw/FragmentCollectServices.h"

#include "engine/base/Log.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FarmRows.h"
#include "game/net/records/TaskState.h"
#include "game/net/requests/DailyRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void FragmentCollectServices::InitSpringFestival(const JigsawInfo_Web& info) {
    const SpringFestival_WebInfo& run = info.springFestival;
    // With no id above 0, or no row for it, the method returns early and a run stored before stays
    // as it was.
    const JigsawConfig* row = run.configId > 0 ? ConfigService::Get<JigsawConfig>(run.configId) : nullptr;
    if (!row) return LogInfo("没有开启碎片收集系统");
    SpringFestival = {row, run.beginTime, run.endTime, run.unlockAreas, run.process};
}

bool FragmentCollectServices::IsOpen() const {
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    // Both ends are exclusive: a run from 100 to 200 is open from 101 to 199.
    return SpringFestival && SpringFestival->BeginTime < now && now < SpringFestival->EndTime;
}

std::string FragmentCollectServices::GetCloseTime() const {
    return IsOpen() ? TimeHelper::GetFutureTimeText(SpringFestival->EndTime, UITextTimeType::T11) : "-1";
}

bool FragmentCollectServices::IsLighMax() const {
    return SpringFestival && LitCount() >= SpringFestival->Config->MaxPosition;
}

FragmentCollectServices::Award FragmentCollectServices::CanGetAward(int index) const {
    // A place outside the rewards counts as claimed, so nothing can be claimed there.
    if (!SpringFestival || index < 0 || index >= std::ssize(SpringFestival->process)) return Award::IsGet;
    const SpringFestivalTask_WebInfo& task = SpringFestival->process[index];
    if (task.state >= static_cast<int>(TaskState::Received)) return Award::IsGet;
    // With num 5, four lit parts give NotReached and five give CanGet.
    return LitCount() < task.num ? Award::NotReached : Award::CanGet;
}

void FragmentCollectServices::LightJigsaw(std::function<void()> completion) {
    if (SpringFestival) ServerHelper::lightJigsaw(SpringFestival->Config->Id, std::move(completion));
}

void FragmentCollectServices::AddFragment(int index) {
    // The newest part goes to the end, where the window looks for it. LitCount counts entries, so
    // every call adds one.
    if (SpringFestival) SpringFestival->UnlockAreas.push_back(index);
}

void FragmentCollectServices::ReceiveSpringFestival(int index, const SlotSelectMeg_Web& select,
                                                    std::function<void()> completion) {
    // CanGet also proves that a run exists and that the index lies within process.
    if (CanGetAward(index) == Award::CanGet)
        ServerHelper::receiveSpringFestival(SpringFestival->process[index].configId, select, std::move(completion));
}

void FragmentCollectServices::ReceiveSpringFestivalComplete(int configId) {
    if (!SpringFestival) return;
    for (SpringFestivalTask_WebInfo& task : SpringFestival->process)
        if (task.configId == configId) task.state = static_cast<int>(TaskState::Received);
}

void FragmentCollectServices::TryOpenWarSoulPanel() {
    constexpr int isClosed = 1111;
    if (!IsOpen()) return UIServices::Instance().ShowToast(isClosed);
    DownLoadEntity::Create({LoadAssetTypes::JigsawUiAsset})
        .SetCompleteOpenUI(UiEnum::Panel_Jigsaw, UiLayer::Middle, UiPackageEnum::Jigsaw)
        .Send();
}

} // namespace Morvell
