#pragma once
// Talents and skins.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One skin of the hero.
struct SkinConfig : IConfig {
    int Title = 0; ///< text id of the name
    Morvell::Quality Quality = {}; ///< quality
    std::string Icon; ///< icon name in the UI package Public
    int IconBGID = 0; ///< row id of the icon background table
    int HeroId = 0; ///< hero whose model the skin shows
    int Type = 0; ///< skin type
    std::vector<std::string> UnlockCon; ///< unlock conditions, "kind_value"
    std::vector<int> AdditionType; ///< attribute types added; an empty list: the skin adds nothing
    std::vector<int> AdditionValue; ///< values added, one per entry of AdditionType
    std::vector<std::string> CanShowADiitionValue; ///< texts shown beside attack and HP
    std::vector<int> TalentKindType; ///< talent kinds
    std::vector<int> Describe; ///< description text ids
    ROW_COLUMNS(Title, Quality, Icon, IconBGID, HeroId, Type, UnlockCon, AdditionType, AdditionValue,
                CanShowADiitionValue, TalentKindType, Describe)
};

/// One talent; the next one of its type has the next id.
struct TalentConfig : IConfig {
    int NeedLv = 0; ///< player level needed
    Morvell::TalentType TalentType = {}; ///< normal or advanced talent
    std::string Icon; ///< icon name in the UI package Main
    int Title = 0; ///< text id of the title
    int Describe = 0; ///< text id of the description
    GoodsId ItemId = {}; ///< item paid to learn the talent (GoodsId)
    int Comsume = 0; ///< count of that item paid
    int AdditionType = 0; ///< attribute type added
    int AdditionValue = 0; ///< value added
    std::string CanShowADiitionValue; ///< addition text shown
    int TalentKindType = 0; ///< talent kind (TalentKindConfig id)
    ROW_COLUMNS(NeedLv, TalentType, Icon, Title, Describe, ItemId, Comsume, AdditionType, AdditionValue,
                CanShowADiitionValue, TalentKindType)
};

/// One kind of talents.
struct TalentKindConfig : IConfig {
    Morvell::TalentType TalentType = {}; ///< normal or advanced
    int Name = 0; ///< text id of the name
    UnreadCell Unread;
    std::string Icon; ///< icon name in the UI package Main
    int NeedLevel = 0; ///< level needed
    int ValueType = 0; ///< kind of value shown
    int DescText = 0; ///< text id of the description
    ROW_COLUMNS(TalentType, Name, Unread, Icon, NeedLevel, ValueType, DescText)
};

} // namespace Morvell
