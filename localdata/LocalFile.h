// An XML file of small records under the writable path, with one record for each account or other key.
//   <List><User UserId="5" Heros="1,2,3"/></List>
#pragma once
#include "engine/Std.h"

namespace tinyxml2 {
class XMLElement;
}

// The saved layouts or line-ups of an account, and the index of the last used one.
struct UserXmlStrData {
    i32 nIndex = 0;
    std::vector<std::string> vecStr;
};

struct UserXmlStrData_MultiPve {
    i32 nMagicId = 0;
    std::string strHeros;
};

struct UserXmlStrData_TDGuide {
    i32 nManualGuide = 0, nBattleGuide = 0, nUpgradeGuide = 0;
};

struct PushConfigInfo {
    u32 nType = 0;
    bool bOpen = false, bPush = false;
    bool operator==(const PushConfigInfo&) const = default;
};

struct PushConfigData {
    std::vector<PushConfigInfo> vecInfo;
};

// How a value is stored in its element. Reading returns false when the element lacks the value.
// `name` is the attribute of a value that is one text or number.
bool readEntry(const tinyxml2::XMLElement& element, const char* name, std::string& value);
bool readEntry(const tinyxml2::XMLElement& element, const char* name, i32& value);
bool readEntry(const tinyxml2::XMLElement& element, const char* name, UserXmlStrData& value);  // adds to the texts
bool readEntry(const tinyxml2::XMLElement& element, const char* name, UserXmlStrData_MultiPve& value);
bool readEntry(const tinyxml2::XMLElement& element, const char* name, UserXmlStrData_TDGuide& value);
bool readEntry(const tinyxml2::XMLElement& element, const char* name, PushConfigData& value);
void writeEntry(tinyxml2::XMLElement& element, const char* name, const std::string& value);
void writeEntry(tinyxml2::XMLElement& element, const char* name, i32 value);
void writeEntry(tinyxml2::XMLElement& element, const char* name, const UserXmlStrData& value);
void writeEntry(tinyxml2::XMLElement& element, const char* name, const UserXmlStrData_MultiPve& value);
void writeEntry(tinyxml2::XMLElement& element, const char* name, const UserXmlStrData_TDGuide& value);
void writeEntry(tinyxml2::XMLElement& element, const char* name, const PushConfigData& value);

i64 readKey(const tinyxml2::XMLElement& element, const char* name, i64*);
std::string readKey(const tinyxml2::XMLElement& element, const char* name, std::string*);

// Names without a folder lie under the writable path.
// Calls `entry` for each element of the file's list; false without a file or without elements.
bool readLocalFile(const std::string& path, const std::function<void(const tinyxml2::XMLElement&)>& entry);
// Gathers elements and replaces the whole file; if that fails, the old file stays.
class LocalFileWriter {
  public:
    LocalFileWriter();
    ~LocalFileWriter();
    tinyxml2::XMLElement& add(const char* key, i64 id);
    tinyxml2::XMLElement& add(const char* key, const std::string& id);
    bool write(const std::string& path) const;

  private:
    struct Document;
    std::unique_ptr<Document> m_document;
};

// Which of two elements with the same key counts.
enum class Twice { First, Last, Joined };

template <class Value, Twice twice = Twice::First, class Key = i64>
struct LocalFile {
    const char* attribute = nullptr;
    const char* key = "UserId";
    std::map<Key, Value> entries{};

    bool Load(const std::string& path) {
        entries.clear();
        return readLocalFile(path, [this](const tinyxml2::XMLElement& element) { Take(element); });
    }

    void Take(const tinyxml2::XMLElement& element) {
        const Key id = readKey(element, key, static_cast<Key*>(nullptr));
        const auto old = entries.find(id);
        if (old != entries.end() && twice == Twice::First) return;
        Value value = old != entries.end() && twice == Twice::Joined ? std::move(old->second) : Value{};
        if (readEntry(element, attribute, value)) entries[id] = std::move(value);
    }

    bool Save(const std::string& path) const {
        LocalFileWriter writer;
        for (const auto& [id, value] : entries) writeEntry(writer.add(key, id), attribute, value);
        return writer.write(path);
    }

    Value* Find(const Key& id) {
        const auto entry = entries.find(id);
        return entry == entries.end() ? nullptr : &entry->second;
    }
};
