#pragma once
#include <json/value.h>

#include <chrono>

#include "engine/Http.h"
#include "engine/Ref.h"
#include "localdata/ZipArchive.h"

// Packs of pictures that don't ship with the game, as a list names them: "icon/hero.zip" is unpacked into the folder
// icon/hero; a name without ".zip" is a single file. Packs are downloaded in the background, some at a time. A pack
// with a wrong digest is fetched again, a few times, and a changed pack replaces the old one once it is complete.
class PackDownloads : public engine::Ref {
  public:
    struct Kind {
        const char* list;     // an XML file with an element for each pack
        const char* record;   // file with the digests of the packs on this device
        const char* ending;   // ending of a pack's name, where the list omits it
        const char* service;  // the folder on the content servers
        size_t atOnce;
        int mostFailures;  // then downloads are switched off; 0: never
    };
    explicit PackDownloads(const Kind& kind) : m_kind(kind) {}
    void Load(const std::string& version);  // begins to download all missing packs, in the list's order
    void Update();                          // runs a step of unpacking, and begins the next transfers

    bool IsListed(const std::string& pack) const { return m_packs.contains(pack); }
    bool IsMissing(const std::string& pack) const { return std::ranges::count(m_missing, pack) > 0; }
    void Hurry(const std::string& pack);  // the pack comes next; an existing pack is fetched again, once a run
    void Want(const std::string& pack);   // it comes at once, also while downloads are off
    void SetOn(bool on);                  // false: no new transfer begins
    bool IsOn() const { return m_isOn; }
    bool IsFull() const { return m_isFull; }  // true: the device had no room, which has switched downloads off

    i64 GetBytes() const;                                      // bytes of all packs
    i64 GetBytesLeft() const;                                  // bytes of the missing packs
    size_t GetWaitingCount() const { return m_whole.size(); }  // packs that are downloaded but not unpacked yet
    std::function<void(const std::string& folder)> arrived;

  private:
    struct Pack {
        std::string digest;
        i64 size = 0;
    };
    void _compare();
    void _save();
    void _fetchNext();
    void _complete(const std::string& pack);
    void _take(const std::string& pack);
    void _unpackSome();
    void _finishUnpacking(Unpacked result);
    void _fail(const std::string& pack);
    void _forgetFailures();
    void _stopFull();
    bool _isHere(const std::string& pack) const;
    std::string _pathOf(const std::string& pack) const;
    std::string _keyOf(const std::string& pack) const;

    const Kind m_kind;
    std::map<std::string, Pack> m_packs;
    Json::Value m_record{Json::objectValue};
    std::deque<std::string> m_missing;  // the next packs stand in front
    std::map<std::string, engine::Ptr<engine::HttpRequest>> m_running;
    std::deque<std::string> m_whole;
    std::unique_ptr<ZipUnpacker> m_unpacker;  // unpacks the first pack of m_whole
    std::set<std::string> m_again;            // packs that were fetched although the device had them
    std::set<std::string> m_wanted;
    std::map<std::string, int> m_damaged;  // how often a pack came with a wrong digest
    bool m_isOn = false, m_isFull = false;
    int m_failures = 0, m_failedInRow = 0;
    std::chrono::steady_clock::time_point m_pauseEnd;
    size_t m_server = 0;
};
