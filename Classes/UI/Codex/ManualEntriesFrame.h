#pragma once
#include <optional>

#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Base of the codex's pages that are only read: a list of entries, and the chosen one's description at any level.
class ManualEntriesFrame : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;
    using BaseSubFrame::Refresh;
    void Refresh(bool) override;

  protected:
    struct Entry {
        int id;
        int levels = 1;
        std::string icon{}, ground{};
        int skill = 0;  // a pet's talent
        int rune = -1;  // a rune's type
    };
    struct Story {
        std::string name, about{}, more{};
        int level = 0;  // 0: the entry has no levels
        std::optional<int> attack{}, hp{};
    };
    virtual std::vector<Entry> _list(int group) = 0;  // group: the tag of the chosen tab; 0: the page has no tabs
    virtual int _find(int link) { return link; }      // the entry to which a link of another screen leads
    virtual Story _tell(int id, int level) = 0;
    void _beginUI() override;
    int m_group = -1;  // the listed one; -1: none yet

  private:
    void _initData() override;
    void _build(int group);
    void _fillEntry(D_Canvas& cell, int index);
    void _showIcon(D_Canvas& holder, const Entry& entry);
    bool _choose(int index);
    void _step(int by);
    void _showLevel();

    D_ListBox_Binder<int> m_list;  // indices of m_entries
    std::vector<Entry> m_entries;
    int m_chosen = 0, m_level = 1;
};
