/*
 * Chooses the language and serves its texts. _initLang must come first: it reads the list of
 * languages, settles g_Lang and points s_textFile at that language's file. After a change of
 * g_Lang, LoadTextInfo repeats the last step and reads the texts. GetLangInfo and its neighbours
 * use the list as it stands, without loading it.
 */
#include "Classes/DBC/StaticDB_Language.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/Configuration.h"
#include "engine/Label.h"
#include "platform/PlatformImpl.h"

namespace {

Table<&T_LangInfo::Id> s_languages;
std::string s_fontRoot;

// The pointers lead into s_allTexts, whose strings stay in place when the deque grows at its end.
std::unordered_map<u32, const char*> s_texts;
std::deque<std::string> s_allTexts;  // also texts of languages shown before, because callers may still hold them

DataFile s_textFile("", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group)
            if (row.has("Id") && row.has("Txt")) s_texts[row("Id")] = s_allTexts.emplace_back(row("Txt")).c_str();
});

DataFile s_languageList("font/lang.xml", [](XmlRow root) {
    // A language chosen before is kept. Otherwise the system's may serve, with a negative answer
    // turned into 0, and 0 falls through to the default on the next line.
    if (!g_Lang && (g_bAmazonLanguage || g_bIsMultidexLanguage))
        g_Lang = std::max(PlatformImpl::getInstance()->getSysLanguage(), 0);
    if (!g_Lang) g_Lang = root("default");
    s_fontRoot = std::string(root("FontRoot"));
    s_languages.read(root);
    // A number that the list lacks would leave no fonts or texts to load, so the default replaces
    // it.
    if (!s_languages[g_Lang]) g_Lang = root("default");
});

// Loads the fonts and texts of g_Lang. False: there is no such language.
bool useLanguage() {
    const T_LangInfo* language = s_languages[g_Lang];
    if (!language) return false;
    g_FontFixed = i8(language->FontFixed);
    engine::lineSettings() = {language->HighLineSpacing, language->LineHeight, language->AddHeight};
    // Only the index is emptied. The strings remain, so each change of language adds to the memory
    // in use.
    s_texts.clear();
    s_textFile.open(language->file);
    return true;
}

}  // namespace

bool StaticDB::_initLang() {
    const bool isRead = s_languageList();
    useLanguage();
    return isRead;
}

const T_LangInfo* StaticDB::GetLangInfo(u8 language) { return s_languages[language]; }

const std::map<u8, T_LangInfo>& StaticDB::GetLangInfos() { return s_languages; }

const std::string& StaticDB::GetFontRoot() { return s_fontRoot; }

DataFile& StaticDB::GetTextFile() { return s_textFile; }

bool StaticDB::LoadTextInfo() { return useLanguage() && s_textFile(); }

// Where a language lacks one of the sample's own texts, its nearest text that every operator has serves.
static u32 nearest(u32 id) {
    constexpr std::pair<u32, u32> Texts[] = {{914231, 110123}, {914248, 34544},  {919941, 44023},
                                             {922360, 115011}, {922361, 115012}, {922362, 115035},
                                             {922363, 60315},  {924661, 34617},  {931187, 2871}};
    const auto text = std::ranges::find(Texts, id, &std::pair<u32, u32>::first);
    return text == std::end(Texts) ? 0 : text->second;
}

const char* GetTextInfo(u32 id) {
    const auto text = s_textFile(s_texts).find(id);
    if (id && text != s_texts.end()) return text->second;
    // The fallback goes at most one step, because no replacement id is itself in the first column
    // of the table: a missing 914231 tries 110123, and if that is missing too, the result is an
    // empty string. Id 0 gives an empty string at once.
    const u32 other = id ? nearest(id) : 0;
    return other ? GetTextInfo(other) : "";
}
