#pragma once
#include "xml/XmlRow.h"

struct T_LangInfo {
    u8 Id = xml("Id");
    u8 FontFixed = xml("FontFixed");  // points that text controls add to the font's size
    std::string Name = xml("Name");
    std::string Icon = xml("Icon");
    std::string file = xml("file");
    std::string Font = xml("Font");
    float HighLineSpacing = xml("HighLineSpacing", 1);
    float LineHeight = xml("LineHeight");
    float AddHeight = xml("AddHeight");
};

namespace StaticDB {

const T_LangInfo* GetLangInfo(u8 language);
const std::map<u8, T_LangInfo>& GetLangInfos();
bool LoadTextInfo();  // the texts of g_Lang take the place of the present ones
bool _initLang();     // reads the list of languages, and chooses one unless that is done

}  // namespace StaticDB
