#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A page of the codex that is only read: all things of a kind, and what the chosen one is, at any of its levels.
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
    };
    struct Story {
        std::string name, about{}, more{};
        int level = 0;  // 0: it has none
        int attack = 0, hp = 0;
    };
    virtual std::vector<Entry> _list(int group) = 0;  // the tag of its tab; 0: there are none
    virtual int _find(int link) { return link; }      // the entry that a link of another screen means
    virtual Story _tell(int id, int level) = 0;
    void _beginUI() override;

  private:
    void _initData() override;
    void _build(int group);
    void _fillEntry(D_Canvas& cell, int index);
    bool _choose(int index);
    void _step(int by);
    void _showLevel();

    D_ListBox_Binder<int> m_list;  // of m_entries
    std::vector<Entry> m_entries;
    int m_chosen = 0, m_level = 1;
};
