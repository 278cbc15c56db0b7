#pragma once
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/UI/Common/CountEditor.h"

class BaseFrame;
class D_Canvas;

// Turns materials into better ones along a chain: the player chooses which to make, and how many.
class ExchangeChain {
  public:
    struct Places {
        const char* page;  // holds the chain's "Items" and the count, "C"
        const char *made, *button;
    };
    void Bind(BaseFrame& screen, const Places& places);
    void Open(int item);         // the page stays empty if nothing makes the item
    void ItemChanged(u16 item);  // the player has more of it, or less
    void TakeTyped() { m_count.TakeTyped(); }
    void Stop();  // as the screen closes

  private:
    void _listChain();
    void _choose(size_t target);
    void _showCount();
    void _exchange();
    void _endRequest(float = 0);

    BaseFrame* m_screen = nullptr;
    D_Canvas* m_page = nullptr;
    Places m_places{};
    const std::vector<T_ItemExChange>* m_chain = nullptr;
    size_t m_index = 1;      // place of the item to make
    float m_frameAside = 0;  // of the material's cell
    bool m_isRequesting = false;
    CountEditor m_count;
};
