// Dungeons that are offered beside the campaign, for a while.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_ChallengeDungenData {
    i32 KindID = xml.parent()("KindID");  // the group of the dungeon
    i32 ID = xml("ID");
    i32 Type = xml("Type");
    i32 ContactID = xml("ContactID");  // the stage of the Campaign on whose map the dungeon is fought
    i32 TextID = xml("TextID");
    i32 Exp = xml("Exp");
    std::vector<T_ResourcesItem> items;
    std::vector<i32> numbers;  // three for each item

    T_ChallengeDungenData();
};

struct T_ChallengeDungen {
    i32 KindID = xml("KindID");
    i32 NameID = xml("NameID");
    std::vector<u16> Skill1 = _skills(xml("Skill1"));
    std::vector<u16> Skill2 = _skills(xml("Skill2"));
    std::string Icon = xml("Icon");
    std::map<u32, T_ChallengeDungenData> dungens = _dungens(kids());

  private:
    static std::vector<u16> _skills(XmlValue text);
    static std::map<u32, T_ChallengeDungenData> _dungens(const std::vector<T_ChallengeDungenData>& all);
};

struct T_ChallengeDungenSettings {
    i32 OpenDungeID = xml("OpenDungeID");
    i32 DungeNum = xml("DungeNum");
};

namespace StaticDB {

const T_ChallengeDungenSettings& GetChallengeDungenSettings();
const std::map<u16, T_ChallengeDungen>& GetChallengeDungens();
const T_ChallengeDungen* GetChallengeDungenInfo(u16 kind);
const T_ChallengeDungenData* GetChallengeDungenInfoData(u32 id);  // from the first group that has the dungeon

}  // namespace StaticDB
