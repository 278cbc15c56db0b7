// What the help and guidance screens recommend, and the cards of the battle hall.
#pragma once
#include "xml/XmlRow.h"

struct T_HelpInfo {
    i32 NameID = xml("NameID");
    i32 TextID = xml("TextID");
};

struct T_GuideHelpTypeInfo;

struct T_GuideHelpInfo {
    u8 Level = xml("Level");
    u16 Function = xml("Function");
    u16 Order = xml("Order");
    const T_GuideHelpTypeInfo* type = nullptr;
    u8 State = xml("State");
    i32 CommentID = xml("CommentID");
    u32 CommentID1 = xml("CommentID1");
    u32 CommentID3 = xml("CommentID3");
    i32 Ability = xml("Ability");  // battle power
    std::string ImageIcon = xml("ImageIcon");
    std::vector<i32> Award = xml("Award").pieces();
    bool Display = i32(xml("Display")) == 1;
};

struct T_GuideHelpTypeInfo {
    i32 ID = xml("ID");
    i32 Name = xml("Name");
    std::vector<T_GuideHelpInfo> helps = kids();
};

// A card of the battle hall. It may stand for two modes, so most things are there twice.
struct T_EntraceInfo {
    i32 Level1 = xml("Level1");
    i32 Order = xml("Order");
    std::array<i32, 2> Function = _numbers(xml("Function"));
    std::array<i32, 2> CommentID = _numbers(xml("CommentID"));
    std::array<i32, 2> Ability = _numbers(xml("Ability"));
    std::array<std::string, 2> ImageIcon = _texts(xml("ImageIcon"));
    std::array<bool, 2> Room = _flags(xml("Room"));
    std::array<bool, 2> Time = _flags(xml("Time"));
    std::array<i32, 2> BuildID = _numbers(xml("BuildID"));

  private:
    static std::array<i32, 2> _numbers(XmlValue text);
    static std::array<bool, 2> _flags(XmlValue text);
    static std::array<std::string, 2> _texts(XmlValue text);
};

struct T_BattleEntraceInfo {
    i32 ID = xml("ID");
    std::vector<T_EntraceInfo> cards = kids();
};

namespace StaticDB {

const std::vector<std::unique_ptr<const T_GuideHelpTypeInfo>>& GetGuideHelpTypes();
const std::vector<std::unique_ptr<const T_BattleEntraceInfo>>& GetBattleEntraces();
i32 GetGuideHelpMaxAbility();  // the highest battle power for which there is help of type 5

const T_GuideHelpTypeInfo* GuideHelpTypeInfoByType(i32 type);
const T_GuideHelpInfo* GetGuideHelpInfo(i32 type, i32 level);
const T_GuideHelpInfo* GetGuideHelpInfoByFunID(i32 type, i32 function);
const T_BattleEntraceInfo* BattleEntraceTypeInfoByType(i32 type);
std::vector<T_EntraceInfo> GetEntraceListByType(i32 type);
const T_EntraceInfo* GetBattleEntraceInfo(i32 type, i32 level);
const T_EntraceInfo* GetBattleEntraceInfoByFunID(i32 type, i32 function);

}  // namespace StaticDB
