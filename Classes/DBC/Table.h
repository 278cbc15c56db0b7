// The classes with which a feature writes its tables:
//   static Table<&T_MagicInfo::SkillID> magics;
//   static DataFile _loadMagicInfo("kq_data/Magic.xml", [](XmlRow root) { magics.read(root); });
//   const T_MagicInfo* StaticDB::GetMagicInfo(u16 id) { return _loadMagicInfo(magics)[id]; }
#pragma once
#include <span>

#include "Classes/DBC/Find.h"
#include "xml/XmlRow.h"

// A data file and the function that reads it. The call operator reads the file on first use.
class DataFile {
  public:
    using Read = std::function<bool(XmlRow root)>;  // false: the next call tries again
    using ReadCache = bool (*)();                   // used when the file is missing

    template <class F>
    DataFile(const char* name, F read, ReadCache cache = nullptr) : DataFile(name, Read(asRead(read)), cache) {}
    DataFile(const char* name, Read read, ReadCache cache);
    DataFile(const DataFile&) = delete;

    bool operator()() { return m_loaded || load(); }
    template <class T>
    T& operator()(T& table) {
        (*this)();
        return table;
    }
    void open(const std::string& name);  // the next call reads this file instead

    static DataFile* find(std::string_view name);

    // One step of a loading screen: reads the next file. True when all files are done. A file that can't be read is
    // reported after three tries and skipped, so that the game goes on.
    static bool readNext(std::span<DataFile* const> files, int& step);

  private:
    template <class F>
    static auto asRead(F read) {
        return [read](XmlRow root) {
            if constexpr (std::is_void_v<decltype(read(root))>)
                return read(root), true;
            else
                return read(root);
        };
    }
    bool load();

    std::string m_name;
    Read m_read;
    ReadCache m_cache;
    bool m_loaded = false;
    int m_failures = 0;
    DataFile* const m_next;  // links all files to a list
};

template <auto Key>
class Table;

// Records found by their key. They never move, so pointers to them stay valid.
template <class T, class K, K T::*Key>
class Table<Key> : public std::map<K, T> {
  public:
    const T* operator[](K key) const {
        const auto found = this->find(key);
        return found == this->end() ? nullptr : &found->second;
    }
    T& add(T record) {  // replaces a record with the same key
        return this->insert_or_assign(this->end(), record.*Key, std::move(record))->second;
    }
    T& addFirst(T record) {  // keeps a record with the same key
        return this->try_emplace(this->end(), record.*Key, std::move(record))->second;
    }
    void read(XmlRow group) {
        for (XmlRow row : group) add(Read<T>(row));
    }
};

// Children named List0, List1, ..., as many as the element's Num says.
std::vector<XmlRow> Numbered(XmlRow list);
