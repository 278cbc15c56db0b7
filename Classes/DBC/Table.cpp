/*
 * Reads data files on first use and keeps all of them in one linked list, so that they can be
 * found by name or read step by step behind a loading screen. A call to a DataFile ends in load,
 * which tries the XML document first and the binary copy second. The failure count is shared: load
 * raises it and uses it to report once, readNext uses it to give up, and open clears it.
 */
#include "Classes/DBC/Table.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlFault.h"

// Set before any constructor runs, so static DataFiles in other source files can link themselves
// in whatever order they are built.
static DataFile* s_last = nullptr;

// The newest file becomes the head: after A and then B the list is B, A. Nothing unlinks a file,
// so it must outlive every use of the list.
DataFile::DataFile(const char* name, Read read, ReadCache cache)
    : m_name(name), m_read(std::move(read)), m_cache(cache), m_next(std::exchange(s_last, this)) {}

void DataFile::open(const std::string& name) {
    m_name = name;
    m_loaded = false;
    m_failures = 0;
}

DataFile* DataFile::find(std::string_view name) {
    DataFile* file = s_last;
    while (file && file->m_name != name) file = file->m_next;
    return file;
}

bool DataFile::load() {
    if (m_name.empty()) {
        ++m_failures;
        return false;
    }
    const bool isFirstTry = m_failures == 0;  // each failure is only reported once
    bool isTold = false;                      // by the loader
    Tinyxml_loader::Document document;
    if (g_bLoadDBFormTmp) document = Tinyxml_loader::LoadTiXmlCodumentOnTmp(m_name, false);
    // With a copy at hand a missing file is no error yet, so the loader is told to keep quiet and
    // the lines below report instead.
    if (!document) document = Tinyxml_loader::LoadTiXmlCodument(m_name, isTold = isFirstTry && !m_cache);
    const std::string path = engine::Files::instance()->fullPath(Tinyxml_loader::GetFileName(m_name));
    const bool isBroken = document && document->Error();
    if (isBroken && isFirstTry && !isTold) engine::log("%s", XmlFault(path, *document).c_str());
    // Returns before m_read, so a half-parsed document can't overwrite what the copy filled in.
    // Without a usable copy the broken document is still read.
    if (isBroken && m_cache && m_cache()) return m_loaded = true;  // the copy was made when the file was whole
    if (document) {
        const XmlReading reading(path, *document);
        m_loaded = m_read(XmlRow(*document));
        if (m_loaded) reading.TellUnread();
    } else {
        m_loaded = m_cache && m_cache();
    }
    if (!document && !m_loaded && m_cache && isFirstTry) engine::log("missing file: %s", m_name.c_str());
    if (!m_loaded) ++m_failures;
    return m_loaded;
}

bool DataFile::readNext(std::span<DataFile* const> files, int& step) {
    if (step >= std::ssize(files)) return true;
    DataFile* file = files[step];
    // A failing file keeps its step for two calls; on the third the count is 3 and the step moves
    // on. Failures from earlier calls elsewhere count too.
    if (file && !(*file)() && file->m_failures < 3) return false;
    if (file && !file->m_loaded && !file->m_name.empty())
        engine::log("the game goes on without %s", file->m_name.c_str());
    return ++step >= std::ssize(files);
}

std::vector<XmlRow> Numbered(XmlRow list) {
    std::map<i32, XmlRow> rows;
    for (XmlRow row : list) {
        const std::string name(row.name());
        // substr throws when it starts past the end, so shorter names are cut at their own length.
        const i32 number = KqPublic::Number(name.substr(std::min<size_t>(4, name.size())).c_str());
        // Building the name again rejects spellings such as List01. With Num 2 only List0 and
        // List1 pass, and the first of two equal names wins.
        if (name == "List" + std::to_string(number) && number < i32(list("Num"))) rows.try_emplace(number, row);
    }
    std::vector<XmlRow> sorted;
    for (const auto& [number, row] : rows) sorted.push_back(row);
    return sorted;
}
