#pragma once
#include <json/value.h>

#include "engine/Http.h"
#include "engine/Ref.h"
#include "localdata/ZipArchive.h"

// Packs of pictures that don't ship with the game, as a list names them: "icon/hero.zip" is unpacked into the folder
// icon/hero; a name without ".zip" is a file that stays as it is. They come in the background, some at a time. A pack
// that isn't as its digest says is fetched anew, and one that changed takes the old one's place once it is whole.
class PackDownloads : public engine::Ref {
  public:
    struct Kind {
        const char* list;     // an XML file with a child element for each pack
        const char* record;   // which packs this device has, by their digests
        const char* ending;   // of a pack's name, where the list leaves it out
        const char* service;  // the folder on the content servers
        size_t atOnce;
    };
    explicit PackDownloads(const Kind& kind) : m_kind(kind) {}
    void Load(const std::string& version);  // all that is missing will come, in the list's order
    void Update();                          // a step of unpacking, and the next transfers

    bool IsListed(const std::string& pack) const { return m_packs.contains(pack); }
    bool IsMissing(const std::string& pack) const { return std::ranges::count(m_missing, pack) > 0; }
    void Hurry(const std::string& pack);  // it comes next; one that is here is fetched again, once a run
    void SetOn(bool on);                  // off: no transfer begins
    bool IsOn() const { return m_isOn; }
    bool IsFull() const { return m_isFull; }  // that has switched it off: the device had no room

    i64 GetBytes() const;                                      // of all packs
    i64 GetBytesLeft() const;                                  // of those that are missing
    size_t GetWaitingCount() const { return m_whole.size(); }  // here, and not yet unpacked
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
    void _countFailure();
    void _stopFull();
    bool _isHere(const std::string& pack) const;
    std::string _pathOf(const std::string& pack) const;
    std::string _keyOf(const std::string& pack) const;

    const Kind m_kind;
    std::map<std::string, Pack> m_packs;
    Json::Value m_record{Json::objectValue};
    std::deque<std::string> m_missing;  // those that come next in front
    std::map<std::string, engine::Ptr<engine::HttpRequest>> m_running;
    std::deque<std::string> m_whole;
    std::unique_ptr<ZipUnpacker> m_unpacker;  // of the first of them
    std::set<std::string> m_again;            // fetched although they were here
    bool m_isOn = false, m_isFull = false;
    int m_failures = 0;
    size_t m_server = 0;
};
