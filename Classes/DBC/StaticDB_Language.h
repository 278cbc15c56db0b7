#pragma once
#include "xml/XmlRow.h"

class DataFile;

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
const std::string& GetFontRoot();  // the folder with fonts that a language's own folder lacks

bool _initLang();     // reads the list of languages, and chooses one if none was chosen
bool LoadTextInfo();  // call after a change of g_Lang: loads the language's font settings and texts
DataFile& GetTextFile();

}  // namespace StaticDB
