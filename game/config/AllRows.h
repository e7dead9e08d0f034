/*
 * Gathers the row headers and puts the row types into one compile-time list, AllRows, so that a
 * piece of code can be run once per row type without naming the types again. A caller passes a
 * visitor to ForEach, or to ForEachOf if it wants only one share of the list; both call the
 * visitor with the row type as template argument, in the order of the list. ForEachOf picks the
 * places of its share and leaves the call itself to VisitIf. Nothing here ties the headers to the
 * list: a row type that is included but not named in AllRows is passed over without a compile
 * error.
 */
#pragma once
// Every row type of the game. Only what goes through all tables needs this; others include the rows they read.

#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/CalendarRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ComputerMageRows.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/FarmRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/JigsawRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/PayPlanRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/RecycleRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/config/rows/WarSoulRows.h"

#include <utility>

namespace Morvell {

// The list exists only as template arguments; there is no object and no state, so the functions
// are static. The visitor needs a call operator that is a template over the row type and takes no
// arguments, such as a lambda written []<class Row>() {...}. It is called as an lvalue each time,
// so what it gathers in its own members or captures lasts from one type to the next.
template <class... Rows> struct RowTypes {
    /// Calls `visit.template operator()<Row>()` for each type.
    template <class Visit> static void ForEach(Visit&& visit) { (visit.template operator()<Rows>(), ...); }

    /// The same for one of several equal shares of the list.
    template <int Share, int Shares, class Visit> static void ForEachOf(Visit&& visit) {
        // Numbers the types from 0 and gives the type at a place to share place * Shares / count,
        // rounded down. With 10 types and 3 shares, places 0 to 3 give 0, places 4 to 6 give 1
        // (12/10 to 18/10) and places 7 to 9 give 2, so the shares hold 4, 3 and 3 types. Shares
        // count from 0 to Shares - 1; together they cover each type exactly once, and a Share
        // beyond that range visits nothing.
        [&]<std::size_t... Places>(std::index_sequence<Places...>) {
            (VisitIf<Places * Shares / sizeof...(Rows) == Share, Rows>(visit), ...);
        }(std::index_sequence_for<Rows...>());
    }

private:
    // IsMine is a template argument and not a parameter because the choice must be made while
    // compiling; the row type is then named once more for the visitor.
    template <bool IsMine, class Row, class Visit> static void VisitIf(Visit& visit) {
        // For a type of another share the call is discarded, so the visitor's body isn't
        // instantiated for that row here. With a plain if, each share would compile the visitor
        // for the whole list, and splitting the list would save no compile work.
        if constexpr (IsMine) visit.template operator()<Row>();
    }
};

using AllRows = RowTypes<
    ActivityConfig, ActivityDataConfig, ActivityElementDropConfig, ActivityGoldDropConfig,
    ActivityQualifyingDropConfig, ActivityScrollDropConfig, AdGroup, AdScene, AdUnit, AssetNeedConfig, AwardConfig,
    BallConfig, BuffConfig, BuffShowUiConfig, BuffTransferConfig, BuildingConfig, BuildingSkinConfig, BuyEnergyConfig,
    CalendarConfig, ComputerLevelConfig, ComputerMageConfig,
    CarnivalConfig, CarnivalShopConfig, ChallengeDayBaseDataConfig, ChallengeDayConfig, ChapterAwardsConfig,
    ChapterConfig, CreationMonsterConfig, Dictconfig, DropConfig, EffectConfig, EffectTriConfig, EffectVFXConfig,
    ElementEffectConfig, ElementGiftConfig, ElementGradeConfig,
    ElementRankingConfig, ElementSeasonConfig, ElementShopConfig, ElementTurnAttributeConfig,
    EquipComposeRuleConfig, EquipConfig, EquipGradeConfig, EquipQualityConfig, EquipQualityLevelConfig,
    EquipSuitConfig, ExchangePointsConfig, FarmConfig, FarmPlantConfig, FlashSaleConfig, FormationConfig,
    FunctionConfig, GiftConfig, GradeChapterAwardConfig, GradeLevelAwardConfig, GuideConfig, GuideStepConfig,
    HeroConfig, HeroPropertityConfig, HintConfig, IconBGConfig, ItemConfig, JigsawConfig,
    JigsawTaskConfig, LanguageConfig, LevelConfig,
    MapConfig, MiniGameConfig, MonsterChartConfig, MonsterChartSkillConfig, MonsterChartStarConfig, MonsterConfig,
    MonsterEditorLevel, MonthCardConfig, OperateGiftConfig, OptionalGiftConfig, PayConfing,
    PayPlanConfig, PetConfig, PetGradeConfig,
    PetQualityConfig, PetQualityLevelConfig, PetQualityRuleConfig, PetSkillConfig, PlayerExpConfig, PopGiftBaseConfig,
    PopGiftConfig, QualifyingConfig, RaffleConfig, RafflePoolConfig, RankingConfig, RechargeLoginConfig,
    RecyclingConfig, RecyclingExchangeConfig, RecyclingRuleConfig, SavingPotConfig, SeasonConfig, ShareConfig,
    ShootBallBulletConfig, ShootBallConfig, ShopBoxConfig, ShopDailyShopConfig, ShopEquipGroupConfig, ShopId,
    ShopItemConfig, ShopModelConfig, ShopPetBoxConfig, ShopPetGroupConfig, ShopWarBlessingConfig, ShopWarBoxConfig,
    ShopWarGroupConfig, ShrineConfig, SignInConfig, SignSpringConfig, SkillConfig, SkinConfig, SoundConfig,
    TalentConfig, TalentKindConfig, TaskConfig, TimeExchangeConfig, TowerSkillConfig, TowerSkillgroupConfig,
    TrialShopConfig, TrialTowerConfig, TrialTowerDropConfig, TurnplateAwardConfig, UIPackageConfig, WarBaseConfig,
    WarLevelConfig, WarSpiritConfig, WarSpiritLevelConfig, WarSpiritPositionConfig, WarSpiritSkillConfig, WishConfig,
    WishGiftConfig, WishPoolConfig, WishTaskConfig>;

} // namespace Morvell
