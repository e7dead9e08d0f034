#pragma once
// What happens in the game and is worth counting: the game calls these hooks, whoever wants to count fills them in.
// Four of them tell the publisher about the role; the others record nothing.

#include "game/app/framework/PlainValues.h"
#include "game/ui/UiEnum.h"

#include <map>
#include <string>

namespace Morvell {

class Equip;
struct TalentConfig;
enum class AdType;
enum class AdPlatform;

class TrackCustom {
public:
    /// The kind of battle that began last.
    static inline std::string& ModelType = PlainValues::New<std::string>("1");
    static inline std::string& ModelName = PlainValues::New<std::string>("Main");

    // --- told to the publisher ---

    static void NewPlayerTrack();   ///< the account's first login
    static void app_game_loading(); ///< each login
    static void LevelUp();
    static void Logout(); ///< the program ends

    // --- logged ---

    static void StartGuide(int id);
    static void EndGuide(int id);
    static void GameTiming();
    static void StartGameTrack(std::string modelName, std::string modelType) {
        ModelName = std::move(modelName);
        ModelType = std::move(modelType);
    }

    /// The running battle's chapter; 0 outside of battles.
    static int NowChapterIndex();
    /// The level that it has reached; 0 outside of battles.
    static int NowLevelIndex();
    static int MaxChapterIndex();
    static int MaxLevelIndex() { return 0; }
    /// Whether the account plays on the day of its first login.
    static bool IsFirstDay();
    /// Grade and quality of a piece in one number.
    static int GetEquipTrackQuality(const Equip& equip);

    // --- recorded nowhere ---

    using Text = const std::string&;

    // ads
    static void AdButtonClickTrack(Text /*sceneId*/) {}
    static void AdButtonClickTrackNoAds(Text /*sceneId*/) {}
    static void AdVedioClickTrack(Text /*sceneId*/, AdPlatform, Text /*unitId*/) {}
    static void AdStartShow(Text /*sceneId*/) {}
    static void AdStartPlay(Text /*sceneId*/) {}
    static void AdShowTrack(AdType, Text /*sceneId*/, AdPlatform) {}
    static void AdShowFailTrack(AdType, Text /*sceneId*/, AdPlatform) {}
    static void AdRequireTrack(AdType, Text /*unitId*/) {}

    // the program and its windows
    static void TrackLoadTime(int /*type*/) {}
    static void FirstDayEventTrack(Text /*eventName*/) {}
    static void GuideTrack(int /*step*/, int /*tutorial_status*/, int /*isNoob*/, int /*guideType*/) {}
    static void StartPage(UiEnum) {}
    static void EndPage(UiEnum) {}
    static void TrackUIElementUse(UiEnum, Text /*elementName*/, bool /*result*/) {}
    static void app_loading_show() {}
    static void app_login(int /*loginType*/) {}
    static void active() {}
    static void next_day_open() {}
    static void app_home_show() {}
    static void stay_time() {}

    // the player's doings
    static void self_ingame(Text /*level_id*/, int /*level_status*/, float /*hp*/) {}
    static void self_chest(int /*chest_id*/, int /*bonus_status*/) {}
    static void self_equipment(int /*equipment_id*/, int /*equipment_stage*/) {}
    static void self_task(int /*type*/, int /*task_id*/, int /*task_status*/) {}
    static void self_event(int /*date*/, int /*event_id*/, int /*event_status*/) {}
    static void TrackTalent(const TalentConfig&) {}
    static void TrackTask(int /*type*/, int /*id*/) {}
    /// The battle pass: its season, the line of rewards, and how many of them were taken before and are now.
    static void TrackActivityReward(int /*mode1*/, int /*mode2*/, int /*step_old*/, int /*step_new*/) {}
    static void TarckItem(int /*itemId*/, int /*num*/) {}
    static void TrackEquipGet(int /*id*/, int /*num*/, const Equip&) {}
    static void TrackEquipCost(int /*id*/, int /*num*/, const Equip&) {}
    static void TrackEquipUse(const Equip&) {}

    // battles
    static void ReportGameQuitTrack() {}
    static void ReportGameProgressTrack() {}
    static void ReportGameReviveTrack() {}
    static void GamePauseTrack() {}
    static void GameContinueTrack() {}
    static void GameFailTrack() {}
    static void GameCompleteTrack() {}
    static void GameNewLevelUnlock() {}
    static void StartGameTiming() {}
    static void PauseGameTiming() {}
    static void ResumeGameTiming() {}
    static void EndGameTiming() {}

    // payments
    static void pay_purchase(Text /*gift_id*/, int /*gift_type*/, Text /*token_type*/) {}
    static void pay_on_account(Text /*order_id*/) {}
    static void StartPay(Text /*payId*/) {}
    static void EndPay(Text /*payId*/, Text /*transactionId*/, Text /*paymentType*/, Text /*currencyType*/,
                       float /*price*/, bool /*result*/) {}
};

/// The sink behind the hooks: none is attached.
class TrackEvent {
public:
    using Text = const std::string&;
    static void Init() {}
    static void Event(Text /*eventName*/, Text /*eventLabel*/ = "") {}
    static void Event(Text /*eventName*/, const std::map<std::string, std::string>& /*data*/, int /*value*/ = 0) {}
    static void StartLevel(Text /*levelId*/) {}
    static void FailLevel(Text /*levelId*/) {}
    static void FinishLevel(Text /*levelId*/) {}
    static void Pay(Text /*payId*/, Text /*transactionId*/, Text /*paymentType*/, Text /*currencyType*/,
                    float /*price*/) {}
    static void TrackUseLevel(int /*level*/) {}
    static void StartPage(UiEnum) {}
    static void EndPage(UiEnum) {}
    static void CompleteTutorial(Text /*guideId*/) {}
    static void TrackSpendCredits(Text /*scene*/, Text /*creditType*/, float /*value*/) {}
    static void TrackUnlockAchievement(Text /*achievementId*/) {}
};

} // namespace Morvell
