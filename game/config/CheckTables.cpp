/*
 * Loads the config tables and runs a series of checks over them, sending what they find to one
 * report. Checker does the general part: it turns each row back into text, pairs the cells with
 * the column names, and holds those that References lists against a pattern such as thing:number.
 * IsRight takes such a pattern apart, and IsWord looks ids up in the table that a word names.
 * Checks with rules of their own follow, for chapters, monsters, buffs or offers. The rows come
 * from ConfigService, so it must be filled before a Checker is built.
 */
#include "game/config/CheckTables.h"

#include "engine/base/Math.h"
#include "engine/base/Text.h"
#include "game/config/AllRows.h"
#include "game/config/CheckCells.h"
#include "game/config/CheckChapters.h"
#include "game/config/CheckDrops.h"
#include "game/config/CheckElements.h"
#include "game/config/CheckMonsters.h"
#include "game/config/CheckOffers.h"
#include "game/config/CheckReach.h"
#include "game/config/CheckBuffs.h"

#include <algorithm>

namespace Morvell {
namespace {

/// What stands in a column: words joined by the signs between them. A word is the table that the id must be in, or
///     text      a LanguageConfig row
///     thing     an item, a piece of equipment, a pet, a war soul or a skin
///     number    any number
///     whole     a whole number
///     attribute the id of an attribute, flat or (negative) in per cent
///     Public/*  a picture of that package
///     clip      a sound clip
///     colour    "#RRGGBB"
/// 0, negative ids and empty cells mean "none". Columns without an entry hold plain values.
const std::map<std::string_view, std::string_view> References = {
    {"ActivityConfig.ActivityDescribe", "text"},
    {"ActivityConfig.ActivityName", "text"},
    {"ActivityConfig.FunctionId", "FunctionConfig"},
    {"ActivityConfig.HelpDescribe", "text"},
    {"ActivityConfig.ShowAwardItems", "thing"},
    {"ActivityDataConfig.ChapterId", "ChapterConfig"},
    {"AdGroup.Units", "AdUnit"},
    {"AwardConfig.EquipRandom", "thing:number:number:number"},
    {"AwardConfig.GetItems", "thing:number:number"},
    {"AwardConfig.PetRandom", "thing:number:number:number"},
    {"BallConfig.ElementEffect", "ElementEffectConfig"},
    {"BallConfig.LevelUp", "BallConfig"},
    {"BallConfig.SkillId", "SkillConfig"},
    {"BallConfig.Sound", "SoundConfig"},
    {"BallConfig.Trail", "colour"},
    {"BallConfig.VFXID", "EffectVFXConfig"},
    {"BuffConfig.AddVFXId", "EffectVFXConfig"},
    {"BuffConfig.CompleteSound", "SoundConfig"},
    {"BuffConfig.CompleteVFXId", "EffectVFXConfig"},
    {"BuffConfig.FailureSound", "SoundConfig"},
    {"BuffConfig.SucceedSound", "SoundConfig"},
    {"BuffConfig.TriEffectId", "EffectConfig"},
    {"BuffConfig.TriVFXId", "EffectVFXConfig"},
    {"BuffShowUiConfig.BuffId", "BuffConfig"},
    {"BuffShowUiConfig.DescribeId", "text"},
    {"BuffShowUiConfig.Icon", "Public/*"},
    {"BuffShowUiConfig.NameId", "text"},
    {"BuffTransferConfig.Origin", "BuffConfig"},
    {"BuffTransferConfig.Transfer", "BuffConfig"},
    {"BuildingConfig.HintId", "HintConfig"},
    {"BuildingConfig.OpenFuncId", "FunctionConfig"},
    {"BuildingSkinConfig.BuildSkinIds", "BuildingConfig"},
    {"BuyEnergyConfig.ADName", "placement"},
    {"BuyEnergyConfig.Price", "thing:number"},
    {"CalendarConfig.Function", "FunctionConfig"},
    {"CalendarConfig.Name", "text"},
    {"CarnivalConfig.Bg", "Season/*"},
    {"CarnivalConfig.CarnivalShopId", "CarnivalShopConfig"},
    {"CarnivalConfig.Icon", "Public/*"},
    {"CarnivalConfig.ItemID", "ItemConfig"},
    {"CarnivalConfig.Name", "text"},
    {"CarnivalConfig.PopGiftId", "PopGiftConfig"},
    {"CarnivalShopConfig.AwardId", "AwardConfig"},
    {"CarnivalShopConfig.FunctionId", "FunctionConfig"},
    {"CarnivalShopConfig.Price", "thing:number"},
    {"ChallengeDayConfig.BeginChapterID", "ChapterConfig"},
    {"ChapterAwardsConfig.Rewards", "thing:number:number"},
    {"ChapterConfig.Boss", "MonsterConfig"},
    {"ChapterConfig.Icon", "Public/*"},
    {"ChapterConfig.MapId", "MapConfig"},
    {"ChapterConfig.Monster", "MonsterConfig"},
    {"ChapterConfig.Name", "text"},
    {"ChapterConfig.ShowBuffId", "BuffShowUiConfig"},
    {"ChapterConfig.SkillGroupLimit", "group"},
    {"ComputerLevelConfig.Mage", "ComputerMageConfig"},
    {"ComputerLevelConfig.Name", "text"},
    {"ComputerMageConfig.Equips", "EquipConfig"},
    {"ComputerMageConfig.HeroId", "HeroConfig"},
    {"ComputerMageConfig.HighTalent", "TalentConfig"},
    {"ComputerMageConfig.Pets", "PetConfig"},
    {"ComputerMageConfig.ShrineGrade", "ShrineConfig"},
    {"ComputerMageConfig.ShrineLevel", "ShrineConfig"},
    {"ComputerMageConfig.Talent", "TalentConfig"},
    {"CreationMonsterConfig.Id", "MonsterConfig"},
    {"EffectVFXConfig.NextVFX", "EffectVFXConfig"},
    {"ElementEffectConfig.CompleteVFXId", "EffectVFXConfig"},
    {"ElementEffectConfig.EffectUp", "ElementEffectConfig"},
    {"ElementEffectConfig.Infliction", "BuffConfig"},
    {"ElementEffectConfig.TriSound", "SoundConfig"},
    {"ElementEffectConfig.VFXId", "EffectVFXConfig"},
    {"ElementGiftConfig.Discount", "text"},
    {"ElementGiftConfig.Name", "text"},
    {"ElementGiftConfig.NextId", "ElementGiftConfig"},
    {"ElementGiftConfig.PayID", "ShopId"},
    {"ElementGradeConfig.AwardId", "AwardConfig"},
    {"ElementGradeConfig.Chapter", "ChapterConfig"},
    {"ElementRankingConfig.AwardId", "AwardConfig"},
    {"ElementSeasonConfig.Buffs", "BuffShowUiConfig"},
    {"ElementSeasonConfig.ChapterIndex", "ChapterConfig"},
    {"ElementSeasonConfig.FightEndAward", "AwardConfig"},
    {"ElementSeasonConfig.Name", "text"},
    {"ElementSeasonConfig.RankBG", "Activity/*"},
    {"ElementSeasonConfig.ShowAward", "thing"},
    {"ElementSeasonConfig.Tips", "text"},
    {"ElementSeasonConfig.UseItem", "ItemConfig"},
    {"ElementShopConfig.AwardId", "AwardConfig"},
    {"ElementShopConfig.Price", "thing_number"},
    {"EquipComposeRuleConfig.BaseEquip", "EquipConfig"},
    {"EquipComposeRuleConfig.ShowEquip", "EquipConfig"},
    {"EquipConfig.Additions", "BuffConfig"},
    {"EquipConfig.AdditionsDes", "text"},
    {"EquipConfig.Icon", "Public/*"},
    {"EquipConfig.Name", "text"},
    {"EquipQualityConfig.ComposeReplaceItem", "ItemConfig"},
    {"EquipQualityConfig.EquipDecomposeCost", "thing:number"},
    {"EquipQualityConfig.EquipDecomposeItem", "thing_number_number"},
    {"EquipQualityConfig.IconBGID", "IconBGConfig"},
    {"EquipQualityConfig.ShowEquip", "EquipConfig"},
    {"EquipQualityLevelConfig.QualityDescribe", "text"},
    {"FarmConfig.UnlockUse", "thing_number"},
    {"FarmPlantConfig.ItemId", "ItemConfig"},
    {"FormationConfig.Formation", "MonsterConfig:number,number"},
    {"FunctionConfig.GuideId", "GuideConfig"},
    {"FunctionConfig.Icon", "Main/*"},
    {"FunctionConfig.Name", "text"},
    {"GiftConfig.ADName", "placement"},
    {"GiftConfig.AwardID", "AwardConfig"},
    {"GiftConfig.PayID", "ShopId"},
    {"GradeChapterAwardConfig.AwardID", "AwardConfig"},
    {"GradeChapterAwardConfig.NameID", "text"},
    {"GradeChapterAwardConfig.PayID", "ShopId"},
    {"GradeLevelAwardConfig.AwardID", "AwardConfig"},
    {"GradeLevelAwardConfig.BuyAwardID", "AwardConfig"},
    {"GradeLevelAwardConfig.DiscountShow", "text"},
    {"GradeLevelAwardConfig.PayID", "ShopId"},
    {"GuideConfig.AfterGuide", "GuideConfig"},
    {"GuideConfig.GuideSteps", "GuideStepConfig"},
    {"GuideConfig.PreGuide", "GuideConfig"},
    {"GuideStepConfig.TargetFailStep", "GuideStepConfig"},
    {"HeroConfig.BasePropertity", "attribute:whole"},
    {"HeroConfig.Passive", "BuffConfig"},
    {"HeroConfig.SkinId", "SkinConfig"},
    {"HintConfig.ChildHints", "HintConfig"},
    {"HintConfig.FunctionId", "FunctionConfig"},
    {"IconBGConfig.GradeBG", "Public/*"},
    {"IconBGConfig.GradeIcon", "Public/*"},
    {"IconBGConfig.GradePartBG", "Public/*"},
    {"IconBGConfig.LevelBG", "Public/*"},
    {"IconBGConfig.MainBG", "Public/*"},
    {"IconBGConfig.PartBG", "Public/*"},
    {"ItemConfig.AwardId", "AwardConfig"},
    {"ItemConfig.Describe", "text"},
    {"ItemConfig.Icon", "Public/*"},
    {"ItemConfig.IconBGID", "IconBGConfig"},
    {"ItemConfig.Name", "text"},
    {"JigsawConfig.Icon", "Jigsaw/*"},
    {"JigsawConfig.JigsawItemId", "ItemConfig"},
    {"JigsawConfig.Title", "text"},
    {"JigsawTaskConfig.Award", "thing:number:number"},
    {"JigsawTaskConfig.JigsawId", "JigsawConfig"},
    {"LevelConfig.MonsterLst", "MonsterConfig:number,number"},
    {"LevelConfig.SkillGroup", "group:number"},
    {"MiniGameConfig.AwardID", "AwardConfig"},
    {"MiniGameConfig.BlockData", "AwardConfig"},
    {"MiniGameConfig.HelpMeg", "text"},
    {"MiniGameConfig.Name", "text"},
    {"MonsterChartConfig.Icon", "Public/*"},
    {"MonsterChartConfig.MonsterID", "MonsterConfig"},
    {"MonsterChartConfig.NameID", "text"},
    {"MonsterChartConfig.StarID", "MonsterChartStarConfig"},
    {"MonsterChartSkillConfig.Icon", "Public/*"},
    {"MonsterChartSkillConfig.NameID", "text"},
    {"MonsterChartStarConfig.Describe", "text"},
    {"MonsterChartStarConfig.SkillID", "MonsterChartSkillConfig"},
    {"MonsterConfig.BasePropertity", "attribute:whole"},
    {"MonsterConfig.DerivantId", "MonsterConfig"},
    {"MonsterConfig.Icon", "Public/*"},
    {"MonsterConfig.MonsterChartID", "MonsterChartConfig"},
    {"MonsterConfig.MonsterDesc", "text"},
    {"MonsterConfig.NameID", "text"},
    {"MonthCardConfig.BuyAwardID", "AwardConfig"},
    {"MonthCardConfig.GetAwardID", "AwardConfig"},
    {"MonthCardConfig.NameID", "text"},
    {"MonthCardConfig.PayID", "ShopId"},
    {"OperateGiftConfig.Award", "thing:number:number"},
    {"OperateGiftConfig.Award_Op", "thing:number:number"},
    {"OperateGiftConfig.Discount", "text"},
    {"OperateGiftConfig.PayID", "ShopId"},
    {"OptionalGiftConfig.ADName", "placement"},
    {"OptionalGiftConfig.AwardID", "AwardConfig"},
    {"OptionalGiftConfig.Award_Op1", "AwardConfig"},
    {"OptionalGiftConfig.Award_Op2", "AwardConfig"},
    {"OptionalGiftConfig.Award_Op3", "AwardConfig"},
    {"OptionalGiftConfig.Discount", "text"},
    {"OptionalGiftConfig.PayID", "ShopId"},
    {"PayPlanConfig.Award", "thing:number:number"},
    {"PayPlanConfig.Award_Op", "thing:number:number"},
    {"PayPlanConfig.NameID", "text"},
    {"PetConfig.GradeItem", "ItemConfig"},
    {"PetConfig.Icon", "Public/*"},
    {"PetConfig.Name", "text"},
    {"PetConfig.PetSkills", "PetSkillConfig"},
    {"PetQualityConfig.BaseProper", "attribute:whole"},
    {"PetQualityConfig.ComposeReplaceItem", "ItemConfig"},
    {"PetQualityConfig.GrowProper", "attribute:whole"},
    {"PetQualityConfig.IconBGID", "IconBGConfig"},
    {"PetQualityConfig.PetDecomposeCost", "thing:number"},
    {"PetQualityConfig.PetDecomposeItem", "thing_number_number"},
    {"PetQualityConfig.ShowPet", "thing"},
    {"PetQualityLevelConfig.QualityDescribe", "text"},
    {"PetQualityRuleConfig.BasePet", "PetConfig"},
    {"PetQualityRuleConfig.ShowPet", "thing"},
    {"PetSkillConfig.DefaultBuffId", "BuffConfig"},
    {"PetSkillConfig.PetSkillBuffId", "BuffConfig"},
    {"PetSkillConfig.PetSkillDesc", "text"},
    {"PetSkillConfig.PetSkillIcon", "Public/*"},
    {"PetSkillConfig.PetSkillName", "text"},
    {"PlayerExpConfig.Reward", "AwardConfig"},
    {"PopGiftBaseConfig.FunctionId", "FunctionConfig"},
    {"PopGiftBaseConfig.Name", "text"},
    {"PopGiftBaseConfig.PopGiftId", "PopGiftConfig"},
    {"PopGiftConfig.AwardId", "AwardConfig"},
    {"PopGiftConfig.PayID", "ShopId"},
    {"QualifyingConfig.AwardId", "AwardConfig"},
    {"QualifyingConfig.FirstAward", "AwardConfig"},
    {"QualifyingConfig.Icon", "Activity/*"},
    {"QualifyingConfig.Name", "text"},
    {"QualifyingConfig.NextId", "QualifyingConfig"},
    {"RaffleConfig.Award", "thing:number:number"},
    {"RafflePoolConfig.Award", "thing:number:number"},
    {"RechargeLoginConfig.AwardId", "AwardConfig"},
    {"RechargeLoginConfig.Name", "text"},
    {"RecyclingConfig.Award", "thing:number:number"},
    {"RecyclingExchangeConfig.AwardId", "AwardConfig"},
    {"RecyclingExchangeConfig.Name", "text"},
    {"RecyclingExchangeConfig.Price", "thing:number"},
    {"RecyclingRuleConfig.Award", "thing:number:number"},
    {"RecyclingRuleConfig.IconBGID", "IconBGConfig"},
    {"SavingPotConfig.AddItemID", "ItemConfig"},
    {"SavingPotConfig.DescribeID", "text"},
    {"SavingPotConfig.NameID", "text"},
    {"SavingPotConfig.NextID", "SavingPotConfig"},
    {"SavingPotConfig.PayID", "ShopId"},
    {"SeasonConfig.BattleTipBG", "Battle/*"},
    {"SeasonConfig.BuffId", "BuffConfig"},
    {"SeasonConfig.ChapterId", "ChapterConfig"},
    {"SeasonConfig.MapId", "MapConfig"},
    {"SeasonConfig.Name", "text"},
    {"SeasonConfig.RankBG", "Activity/*"},
    {"ShareConfig.AwardID", "AwardConfig"},
    {"ShareConfig.ContentMeg", "text"},
    {"ShareConfig.Title", "text"},
    {"ShootBallConfig.AwardID", "AwardConfig"},
    {"ShootBallConfig.ShootMapData", "ShootBallBulletConfig"},
    {"ShopBoxConfig.BigGuaranteesDescribe", "text"},
    {"ShopBoxConfig.BigGuaranteesEquipGroup", "ShopEquipGroupConfig"},
    {"ShopBoxConfig.Describes", "text"},
    {"ShopBoxConfig.EquipValue", "ShopEquipGroupConfig_number"},
    {"ShopBoxConfig.GuaranteesDescribe", "text"},
    {"ShopBoxConfig.GuaranteesEquipGroup", "ShopEquipGroupConfig"},
    {"ShopBoxConfig.ManTitle", "text"},
    {"ShopBoxConfig.Name", "text"},
    {"ShopBoxConfig.QualityShowText", "text"},
    {"ShopBoxConfig.QualityShowValue", "ShopEquipGroupConfig_number"},
    {"ShopBoxConfig.Title", "text"},
    {"ShopBoxConfig.UpEquipGroupText", "text"},
    {"ShopBoxConfig.UpEquiptGroup", "ShopEquipGroupConfig"},
    {"ShopEquipGroupConfig.EquiptGroup", "thing_number"},
    {"ShopEquipGroupConfig.KuangColour", "Public/*"},
    {"ShopEquipGroupConfig.ShowItem", "ItemConfig"},
    {"ShopId.AwardId", "AwardConfig"},
    {"ShopId.AwardValue", "thing:number:number"},
    {"ShopItemConfig.ADName", "placement"},
    {"ShopItemConfig.AwardID", "AwardConfig"},
    {"ShopItemConfig.Describe", "text"},
    {"ShopItemConfig.DiscountShow", "text"},
    {"ShopItemConfig.ExpendID", "ItemConfig"},
    {"ShopItemConfig.FirstBuyAwardID", "AwardConfig"},
    {"ShopItemConfig.Icon", "Store/*"},
    {"ShopItemConfig.LockChapterID", "ChapterConfig"},
    {"ShopItemConfig.PayID", "ShopId"},
    {"ShopItemConfig.PriorityExpendID", "ItemConfig"},
    {"ShopModelConfig.Name", "text"},
    {"ShopModelConfig.ShowItems", "ShopItemConfig"},
    {"ShopPetBoxConfig.BigGuaranteesDescribe", "text"},
    {"ShopPetBoxConfig.BigGuaranteesPetGroup", "ShopPetGroupConfig"},
    {"ShopPetBoxConfig.Describes", "text"},
    {"ShopPetBoxConfig.GuaranteesDescribe", "text"},
    {"ShopPetBoxConfig.GuaranteesPetGroup", "ShopPetGroupConfig"},
    {"ShopPetBoxConfig.IconBGID", "IconBGConfig"},
    {"ShopPetBoxConfig.ManTitle", "text"},
    {"ShopPetBoxConfig.Name", "text"},
    {"ShopPetBoxConfig.PetValue", "ShopPetGroupConfig_number"},
    {"ShopPetBoxConfig.QualityShowText", "text"},
    {"ShopPetBoxConfig.QualityShowValue", "ShopPetGroupConfig_number"},
    {"ShopPetBoxConfig.Title", "text"},
    {"ShopPetBoxConfig.UpPetGroup", "ShopPetGroupConfig"},
    {"ShopPetBoxConfig.UpPetGroupText", "text"},
    {"ShopPetGroupConfig.KuangColour", "Public/*"},
    {"ShopPetGroupConfig.PetGroup", "thing_number"},
    {"ShopPetGroupConfig.ShowItem", "thing"},
    {"ShopWarBlessingConfig.Award", "thing:number:number"},
    {"ShopWarBoxConfig.BigGuaranteesDescribe", "text"},
    {"ShopWarBoxConfig.BigGuaranteesWarSpiritGroup", "ShopWarGroupConfig"},
    {"ShopWarBoxConfig.ExpendID", "ItemConfig"},
    {"ShopWarBoxConfig.GuaranteesDescribe", "text"},
    {"ShopWarBoxConfig.GuaranteesWarSpiritGroup", "ShopWarGroupConfig"},
    {"ShopWarBoxConfig.ManTitle", "text"},
    {"ShopWarBoxConfig.PriorityExpendID", "ItemConfig"},
    {"ShopWarBoxConfig.QualityShowText", "text"},
    {"ShopWarBoxConfig.QualityShowValue", "ShopWarGroupConfig_number"},
    {"ShopWarBoxConfig.UpWarSpiritGroup", "ShopWarGroupConfig"},
    {"ShopWarBoxConfig.UpWarSpiritGroupText", "text"},
    {"ShopWarBoxConfig.WarSpiritValue", "ShopWarGroupConfig_number"},
    {"ShopWarGroupConfig.KuangColour", "Public/*"},
    {"ShopWarGroupConfig.ShowItem", "thing"},
    {"ShopWarGroupConfig.WarSpiritGroup", "ItemConfig_number_number"},
    {"ShrineConfig.AdditionType", "attribute"},
    {"ShrineConfig.Describe", "text"},
    {"ShrineConfig.NeedMat", "thing:number"},
    {"ShrineConfig.Next", "ShrineConfig"},
    {"SignInConfig.AdName", "placement"},
    {"SignInConfig.AwardIDs", "AwardConfig"},
    {"SignInConfig.FinallyAwardID", "number:AwardConfig:number"},
    {"SignInConfig.RepairExpends", "thing_number"},
    {"SkillConfig.BuffId", "BuffConfig"},
    {"SkillConfig.Describe", "text"},
    {"SkillConfig.Icon", "Public/*"},
    {"SkillConfig.Name", "text"},
    {"SkinConfig.AdditionType", "attribute"},
    {"SkinConfig.Describe", "text"},
    {"SkinConfig.HeroId", "HeroConfig"},
    {"SkinConfig.Icon", "Public/*"},
    {"SkinConfig.IconBGID", "IconBGConfig"},
    {"SkinConfig.Title", "text"},
    {"SoundConfig.ClipName", "clip"},
    {"TalentConfig.Describe", "text"},
    {"TalentConfig.Icon", "Main/*"},
    {"TalentConfig.ItemId", "ItemConfig"},
    {"TalentConfig.TalentKindType", "TalentKindConfig"},
    {"TalentConfig.Title", "text"},
    {"TalentKindConfig.DescText", "text"},
    {"TalentKindConfig.Icon", "Main/*"},
    {"TalentKindConfig.Name", "text"},
    {"TaskConfig.ChildID", "TaskConfig"},
    {"TaskConfig.Rewards", "AwardConfig"},
    {"TaskConfig.TextID", "text"},
    {"TowerSkillConfig.BuffId", "BuffConfig"},
    {"TowerSkillConfig.Describe", "text"},
    {"TowerSkillConfig.Icon", "Public/*"},
    {"TowerSkillConfig.Name", "text"},
    {"TrialShopConfig.AwardId", "AwardConfig"},
    {"TrialShopConfig.Name", "text"},
    {"TrialShopConfig.Price", "thing_number"},
    {"TrialTowerConfig.BossID", "MonsterConfig"},
    {"TrialTowerConfig.ChapterId", "ChapterConfig"},
    {"TrialTowerConfig.FirstAward", "AwardConfig"},
    {"TrialTowerConfig.UseItem", "ItemConfig"},
    {"WarBaseConfig.PayID", "ShopId"},
    {"WarBaseConfig.WarExplain", "text"},
    {"WarBaseConfig.WarName", "text"},
    {"WarLevelConfig.AwardId", "AwardConfig"},
    {"WarLevelConfig.CommonAward", "AwardConfig"},
    {"WarSpiritConfig.GradeItem", "ItemConfig"},
    {"WarSpiritConfig.Icon", "Public/*"},
    {"WarSpiritConfig.IconBGID", "IconBGConfig"},
    {"WarSpiritConfig.Name", "text"},
    {"WarSpiritConfig.PetSkills", "WarSpiritSkillConfig"},
    {"WarSpiritSkillConfig.BuffId", "BuffConfig"},
    {"WarSpiritSkillConfig.WarSkillDesc", "text"},
    {"WarSpiritSkillConfig.WarSkillIcon", "Public/*"},
    {"WarSpiritSkillConfig.WarSkillName", "text"},
    {"WishConfig.UseItem", "ItemConfig"},
    {"WishConfig.WishPoolId", "WishPoolConfig"},
    {"WishConfig.WishPoolOpId", "WishPoolConfig"},
    {"WishGiftConfig.Award", "thing:number:number"},
    {"WishGiftConfig.Award_Op", "thing:number:number"},
    {"WishGiftConfig.Discount", "text"},
    {"WishGiftConfig.PayID", "ShopId"},
    {"WishPoolConfig.Award", "thing:number:number"},
    {"WishPoolConfig.Award_Op", "thing:number:number"},
};

/// The same of single settings, by their row of Dictconfig.
const std::map<int, std::string_view> SettingReferences = {
    {12, "placement"}, {28, "placement"}, {31, "FunctionConfig"}, {39, "AwardConfig"}, {55, "number"},
    {109, "thing,number"}, {118, "AwardConfig"}, {134, "thing_number"},
};

// Holds the lookups that the patterns need and walks through the rows with them. It keeps the
// known assets and the report by reference, so both must outlive it; CheckTables uses it as a
// temporary within a single statement.
class Checker {
public:
    Checker(const KnownAssets& known, const TableReport& report) : _known(known), _report(report) {
        // For each row type of AllRows, the table's name is tied to a function that tells whether
        // an id has a row there. A pattern knows its table only as text, while TryGet needs a
        // type, so this map is the bridge between the two. The inner lambda captures nothing and
        // so fits a plain function pointer.
        AllRows::ForEach([this]<class Row>() {
            _hasRow[RowName<Row>()] = [](int id) { return ConfigService::TryGet<Row>(id) != nullptr; };
        });
        // Columns name a placement by its text and not by an id, so the names in AdScene are
        // gathered for the lookup.
        ForEachRow<AdScene>([this](const AdScene& row) { _placements.insert(row.Name); });
        // A group has no table of its own. It counts as known as soon as one skill names it.
        ForEachRow<SkillConfig>([this](const SkillConfig& row) { _skillGroups.insert(row.Group); });
    }

    // The general pass goes first and the special ones after it. A reported fault stops nothing,
    // so the later checks also meet rows whose references have just been found wrong, and they
    // can't take these as right.
    void CheckEveryTable() {
        AllRows::ForEach([this]<class Row>() {
            ForEachRow<Row>([this](const Row& row) {
                // CopyValueToExcel gives the row as one line of cells with tabs between them, so a
                // single CheckRow serves every row type without knowing its fields.
                CheckRow(RowName<Row>(), Row::ColumnNames, row.Line, CopyValueToExcel(row));
            });
        });
        // The value column of Dictconfig can mean something different from row to row, so
        // References can't describe it by column. SettingReferences gives the pattern by row id
        // instead: row 134 is read as thing_number, so 3_50 asks for the thing 3 and the number
        // 50. A row without an entry is not checked here.
        ForEachRow<Dictconfig>([this](const Dictconfig& row) {
            if (const auto reference = SettingReferences.find(row.Id); reference != SettingReferences.end())
                CheckCell({"Dictconfig", row.Line, "value"}, row.value, reference->second);
        });
        CheckChapters(_report);
        CheckDrops(_report);
        CheckCells(_report);
        // CheckMonster and CheckElementEffect look at one row at a time, so the loops over their
        // tables stand here.
        ForEachRow<MonsterConfig>([this](const MonsterConfig& row) { CheckMonster(row, _report); });
        ForEachRow<ElementEffectConfig>([this](const auto& row) { CheckElementEffect(row, _report); });
    }

private:
    /// A table that is not there has been reported and has no rows.
    template <class Row, class Visit> static void ForEachRow(Visit&& visit) {
        if (const ACategory<Row>* table = ConfigService::GetCategory<Row>())
            for (const Row* row : table->GetAll()) visit(*row);
    }

    void CheckRow(std::string_view table, std::string_view columnNames, int line, const std::string& text) {
        // The names come as one text with commas, such as Name, Icon, Unread, Cost. Without spaces
        // and Unread, and with Id put in front, this becomes Id, Name, Icon, Cost. The cells are
        // matched by position alone, so the list must follow the text from CopyValueToExcel: the
        // id first, and no cell for an unread column. Otherwise a cell would be held against the
        // pattern of its neighbour.
        std::vector<std::string> names = Engine::SplitText(Engine::ReplaceText(std::string(columnNames), " ", ""), ',');
        std::erase(names, "Unread");
        names.insert(names.begin(), "Id");
        const std::vector<std::string> cells = Engine::SplitText(text, '\t');
        // The shorter list sets the end, so neither is read past its last entry.
        for (std::size_t i = 0; i < std::min(names.size(), cells.size()); ++i) {
            // The key is the table and the column with a dot between, as in AwardConfig.GetItems.
            // A column that is not in References is passed over, so a new column with ids stays
            // unchecked until it gets an entry there.
            const auto reference = References.find(std::string(table) + "." + names[i]);
            if (reference != References.end())
                CheckCell({std::string(table), line, names[i]}, cells[i], reference->second);
        }
    }

    // A cell can hold a list with the sign | between its pieces, and each wrong piece is reported
    // by itself. For the pattern AwardConfig, a cell 12|0|x has 12 looked up, 0 taken as none, and
    // x reported with the reason "x is no AwardConfig". The place is taken by value because Reason
    // is written into it anew for each fault.
    void CheckCell(TableFault place, const std::string& cell, std::string_view pattern) const {
        for (const std::string& piece : Engine::SplitText(cell, '|')) {
            // Empty means none, so an empty cell or a gap between two signs is skipped before the
            // pattern is tried.
            if (piece.empty() || IsRight(piece, pattern)) continue;
            place.Reason = piece + " is no " + std::string(pattern);
            _report(place);
        }
    }

    /// Compares a piece with the words and signs of its pattern, side by side.
    bool IsRight(std::string_view piece, std::string_view pattern) const {
        if (pattern.ends_with("/*")) {
            const std::string name = std::string(pattern.substr(0, pattern.size() - 1)) + std::string(piece);
            return _known.Pictures.empty() || _known.Pictures.contains(name);
        }
        if (pattern == "clip") return _known.Sounds.empty() || _known.Sounds.contains(piece);
        // The length is tested as well as the form, so that only a text of seven characters, as in
        // #RRGGBB, can pass.
        if (pattern == "colour") return piece.size() == 7 && Engine::Color::FromText(piece);
        // This pattern and the three above it are no tables. They must be settled before the loop,
        // because IsWord would look them up in _hasRow, which has no entry for them, as soon as a
        // piece is a positive number.
        if (pattern == "placement") return _placements.contains(std::string(piece));
        // Each turn takes one word off the front of both texts. With thing:number:number and
        // 3:50:1, the first turn cuts at the first colon, tests 3 as a thing, and leaves
        // number:number and 50:1. The second tests 50. The last finds no sign in the pattern,
        // tests 1 and returns true. So there are at most as many turns as the pattern has words.
        while (true) {
            // These three characters separate the words, so a table with an underscore in its name
            // could not stand in a pattern.
            const std::size_t wordEnd = pattern.find_first_of(":_,");
            const char sign = wordEnd == std::string_view::npos ? '\0' : pattern[wordEnd];
            // The piece is cut at the sign that the pattern has at this place, not at any of the
            // three: for thing_number, 3:50 has no underscore and is refused. At the last word no
            // sign is left and the whole rest of the piece is tested, so surplus parts end up in
            // it.
            const std::size_t end = sign ? piece.find(sign) : std::string_view::npos;
            if (sign && end == std::string_view::npos) return false;
            if (!IsWord(piece.substr(0, end), pattern.substr(0, wordEnd))) return false;
            if (!sign) return true;
            // Both cuts go one character past the word, so that the sign disappears with it.
            piece.remove_prefix(end + 1), pattern.remove_prefix(wordEnd + 1);
        }
    }

    bool IsWord(std::string_view text, std::string_view word) const {
        // This comes before the reading as a whole number, because a plain number may have a
        // fraction.
        if (word == "number") return Engine::ToNumber(text).has_value();
        const auto number = Engine::ToInteger(text);
        if (!number) return false;
        const int id = static_cast<int>(*number);
        // Attributes in per cent are negative, so the sign is taken off before the parts are
        // tested. This has to happen before the next line, which lets every negative number
        // through.
        if (word == "attribute") return id == 0 || IsAttribute(std::abs(id));
        // For a table or a group, 0 and negative ids stand for none and pass. What gets further is
        // a positive id that needs a row or a skill of that group.
        if (id <= 0 || word == "whole") return true;
        if (word == "group") return _skillGroups.contains(id);
        // The word text stands for LanguageConfig, thing for the table that the id itself points
        // to, and other words are table names already. If a pattern names a table that AllRows
        // does not have, at throws std::out_of_range once a positive id meets it, so a misspelt
        // entry in References shows itself.
        return _hasRow.at(word == "text" ? "LanguageConfig" : word == "thing" ? TableOfThing(id) : word)(id);
    }

    /// A kind (plain, of an element, against a kind of monster), a PropertityType, and the element or kind of monster.
    static bool IsAttribute(int id) {
        constexpr int lastElement = static_cast<int>(ElementType::Poison), allElements = 99, lastRole = 6;
        // The last two digits are sub, the two before them type, and what is left in front is
        // kind. 20503 gives kind 2, type 500 and sub 3: dividing by 100 and multiplying again
        // clears the last two digits but keeps the hundreds, the form in which type is compared
        // with PropertityType. The id must not be negative, or the remainders would be, too;
        // IsWord passes the absolute value.
        const int kind = id / 10000, type = id % 10000 / 100 * 100, sub = id % 100;
        // WarSoulShield is taken as the highest type. One added above it needs this limit moved,
        // or its ids are refused.
        if (type == 0 || type > static_cast<int>(PropertityType::WarSoulShield)) return false;
        // A plain attribute must have sub 0. For an element, sub runs from 0 to Poison or is 99
        // for all of them. For a kind of monster it runs from 1 to 6, so with kind 3 a sub of 6
        // passes and one of 7 does not.
        return (kind == 1 && sub == 0) || (kind == 2 && (sub <= lastElement || sub == allElements)) ||
               (kind == 3 && sub >= 1 && sub <= lastRole);
    }

    static std::string_view TableOfThing(int id) {
        // The value from TypeOfThing serves as the index, so the names must stand in the order of
        // that enum, and a further kind of thing needs its table added at the matching place.
        constexpr std::string_view tables[] = {"ItemConfig", "EquipConfig", "PetConfig", "WarSpiritConfig", "SkinConfig"};
        return tables[static_cast<std::size_t>(TypeOfThing(id))];
    }

    const KnownAssets& _known;
    const TableReport& _report;
    // The keys are views of the names that RowName returns, so the text behind them must last as
    // long as the map.
    std::map<std::string_view, bool (*)(int)> _hasRow;
    std::set<std::string> _placements;
    std::set<int> _skillGroups;
};

} // namespace

// The order of the first three calls is fixed: InitConfig fills the tables, and the constructor of
// Checker already reads AdScene and SkillConfig from them. InitConfig gets the same report as the
// checks, so faults from loading and from checking arrive in one place.
void CheckTables(const TableTexts& tables, const KnownAssets& known, const TableReport& report) {
    ConfigService::PreLoad();
    ConfigService::InitConfig(tables, report);
    Checker(known, report).CheckEveryTable();
    CheckBuffs(report);
    // CheckReach and CheckOffers return at once when a table on their list is missing, so they can
    // be called even if some tables did not load.
    CheckReach(report);
    CheckOffers(report);
}

} // namespace Morvell
