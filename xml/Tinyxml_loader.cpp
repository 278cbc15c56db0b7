/*
 * Finds an XML text by name, decodes it where needed and has tinyxml2 parse it. Plain files go
 * through GetFileName, which chooses between the shipped and the downloaded copy;
 * LoadDataFromSBData looks into two archives that share one index. The archives stay in memory
 * from the first request that needs them until ReleaseSBData, while the keys for EncryptXML2 are
 * read once and kept. Loading keeps a missing file, which gives null, apart from a broken one,
 * which gives a document in its error state.
 */
#include "xml/Tinyxml_loader.h"

#include <filesystem>

#include "Classes/Logic/Tools/Mivak.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "localdata/DownloadResources.h"
#include "xml/ByteReader.h"
#include "xml/XmlFault.h"

using engine::Files;

bool g_bLoadDBFormTmp = false;

namespace {

struct SBDataFileInfo {
    i32 offset, size;
};

constexpr i32 kSecondArchive = 1'024'000;  // offsets from here on lie in xml/sb2.data

struct Archives {
    std::map<std::string, SBDataFileInfo> entries;
    std::string first, second;
    size_t firstData;  // where the entries of the first begin

    Archives() {
        const auto load = [](const char* file) {
            return Files::instance()->exists(file) ? Files::instance()->read(file).value_or("") : "";
        };
        first = load("xml/sb.data");
        second = load("xml/sb2.data");
        ByteReader all(first);
        // The first archive begins with the length of the index, and a negative one counts as 0.
        // Offsets count from behind the index: with a length of 100, the data begins at byte 104.
        const i32 length = std::max(all.take<i32>(), 0);
        firstData = sizeof length + length;
        // An entry is a length byte, the name, the offset, the size and one byte that is skipped.
        // Each round takes at least the length byte, so the loop ends even when the index is cut
        // short.
        for (ByteReader index(all.take(length)); !index.isEmpty(); index.take<u8>()) {
            const std::string name(index.take(index.take<u8>()));
            const auto offset = index.take<i32>();
            entries[name] = {offset, index.take<i32>()};
        }
    }

    std::optional<std::string> find(const std::string& name) const {
        const auto entry = entries.find(name);
        if (entry == entries.end()) return {};
        const auto [offset, size] = entry->second;
        const bool isSecond = offset >= kSecondArchive;
        const std::string& data = isSecond ? second : first;
        // An offset of 1,024,010 means byte 10 of the second archive. The sums are made in 64
        // bits, so that large values fail the range check below instead of overflowing.
        const i64 start = isSecond ? offset - kSecondArchive : i64(firstData) + offset;
        if (offset < 0 || size < 0 || start + size > i64(data.size())) return {};
        return data.substr(start, size);
    }
};

std::optional<Archives> s_archives;

}  // namespace

static Tinyxml_loader::Document parse(const std::optional<std::string>& data) {
    return data ? Tinyxml_loader::LoadTiXmlCodumentOnData(data->data(), data->size()) : nullptr;
}

static DownloadResources* downloads() { return DownloadResources::m_pThis; }

// The name comes back unchanged as long as the matching check of DownloadResources fails. After
// that a downloaded copy wins if it exists. When there is no copy in either place, a data file
// gets the download path and a language file keeps its name. "lan/" is tested first, so a name
// with both folders counts as a language file.
std::string Tinyxml_loader::GetFileName(const std::string& name) {
    const bool isLanguage = name.find("lan/") != name.npos;
    const bool isData = !isLanguage && name.find("kq_data/") != name.npos;
    if (isLanguage && !downloads()->ChkLanVersionIsLoad()) return name;
    if (isData && !downloads()->ChkDataVersionIsLoad()) return name;
    if (!isLanguage && !isData) return name;
    const Files* files = Files::instance();
    const std::string downloaded = files->getWritablePath() + name;
    return files->exists(downloaded) || (isData && !files->exists(name)) ? downloaded : name;
}

Tinyxml_loader::Document Tinyxml_loader::LoadTiXmlCodument(const std::string& name, bool popupNotify) {
    Files* files = Files::instance();
    const std::string file = GetFileName(name), own = files->packagePath(name);  // may read another file first
    files->setNotify(popupNotify);
    Document document = parse(files->read(file));
    // A missing file ends here with null; the second try below is for a file that was read but
    // doesn't parse.
    if (!document || !document->Error()) return document;
    // Without a layout of the login, say, players would never get the download that mends the broken one.
    const bool isHidden = files->fullPath(file) != own && files->exists(own);
    Document whole = isHidden ? parse(files->read(own)) : nullptr;
    const bool isWhole = whole && !whole->Error();
    // With popupNotify off and no whole copy to replace it, the fault isn't logged, but the caller
    // still gets the document that holds it.
    if (popupNotify || isWhole) engine::log("%s", XmlFault(files->fullPath(file), *document).c_str());
    return isWhole ? std::move(whole) : std::move(document);
}

Tinyxml_loader::Document Tinyxml_loader::LoadTiXmlCodumentOnTmp(const std::string& name, bool popupNotify) {
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is kept.
    const std::string file = name.substr(name.rfind('/') + 1);
    return LoadTiXmlCodument(Files::instance()->getWritablePath() + "tmp/" + file, popupNotify);
}

Tinyxml_loader::Document Tinyxml_loader::LoadTiXmlCodumentOnData(const char* data, size_t size) {
    if (!data) return nullptr;
    auto document = std::make_unique<tinyxml2::XMLDocument>(true, tinyxml2::COLLAPSE_WHITESPACE);
    // The parser works on its own copy, so the caller may free the text afterwards. An empty text
    // gives a document with an error, not null.
    document->Parse(data, size);
    return document;
}

Tinyxml_loader::Document Tinyxml_loader::LoadTiXmlCodumentWithEncrypt(const std::string& name) {
    const std::string file = GetFileName(name);
    Files::instance()->setNotify(true);
    auto data = Files::instance()->read(file);
    // The key goes by the name that was asked for, not by `file`, which may be a path in the
    // writable folder. Decoding works in place and has to come before parsing.
    if (data && name.find("kq_data/") != name.npos) EncryptXML2(name, data->data(), data->size());
    return parse(data);
}

// The unpacked folder goes first; there "xml/AA/" takes the place of the name's first folder, so
// "xml/a.xml" is read as "xml/AA/a.xml". Next comes the index of the archives, then the plain
// file. A name that the index holds isn't looked for as a plain file, even when its range doesn't
// fit the archive and nothing is returned.
std::optional<std::string> Tinyxml_loader::LoadDataFromSBData(const std::string& name) {
    static const std::string unpacked = "xml/AA/";  // developers put the archives' files there
    if (std::filesystem::is_directory(Files::instance()->fullPath(unpacked)))
        return Files::instance()->read(unpacked + name.substr(name.find('/') + 1));
    if (!s_archives) s_archives.emplace();
    if (s_archives->entries.contains(name) || !Files::instance()->exists(name)) return s_archives->find(name);
    return Files::instance()->read(name);  // content that isn't packed
}

Tinyxml_loader::Document Tinyxml_loader::LoadTiXmlCodumentFromData(const std::string& name) {
    return parse(LoadDataFromSBData(name));
}

void Tinyxml_loader::ReleaseSBData() { s_archives.reset(); }

static std::map<std::string, u8> readKeys() {
    std::map<std::string, u8> keys;
    const std::string data = Files::instance()->read("kq_data/sb.data").value_or("");
    ByteReader all(data);
    const i32 length = std::max(all.take<i32>(), 0);
    for (ByteReader index(all.take(length)); !index.isEmpty();) {
        std::string name(index.take(index.take<u8>()));
        // The key byte lies behind the name, and the name itself is XORed with it, so it can be
        // decoded only after this read.
        const u8 key = index.take<u8>();
        for (char& c : name) c ^= key;
        keys[name] = key;
    }
    return keys;
}

// XOR with the same byte undoes itself, so one call encodes and the next decodes. A file without a
// key is left as it is.
void Tinyxml_loader::EncryptXML2(const std::string& name, char* data, size_t size) {
    static const std::map<std::string, u8> keys = readKeys();
    const auto key = keys.find(name);
    if (key == keys.end()) return;
    for (size_t i = 0; i < size; ++i) data[i] ^= key->second;
}

void Tinyxml_loader::EncryptXML(char* data, size_t size) { Mivak::Instance()->Decipher(data, size); }

XML_FrameControlEnum Tinyxml_loader::GetFrameControl(std::string_view name) {
    static const std::map<std::string_view, XML_FrameControlEnum> controls = {
        {"Custom", FrameControl_Custom},
        {"Button", FrameControl_Button},
        {"EditBox", FrameControl_EditBox},
        {"Label", FrameControl_Label},
        {"Image", FrameControl_Image},
        {"TimerImage", FrameControl_TimerImage},
        {"Progress", FrameControl_Progress},
        {"ProgressEx", FrameControl_ProgressEx},
        {"ListBox", FrameControl_ListBox},
        {"LabelBMP", FrameControl_LabelBMP},
        {"Canvas", FrameControl_Canvas},
        {"ScrollView", FrameControl_ScrollView},
        {"ScrollViewEx", FrameControl_ScrollViewEx},
        {"CheckBox", FrameControl_CheckBox},
        {"ResImage", FrameControl_ResImage},
        {"Layer", FrameControl_Layer},
    };
    const auto control = controls.find(name);
    // An element with an unknown name counts as a canvas.
    return control == controls.end() ? FrameControl_Canvas : control->second;
}
