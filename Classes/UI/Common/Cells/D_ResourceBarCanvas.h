#pragma once
#include "uitoolkit/D_Custom.h"

class BaseFrame;
enum E_UpdatePlayerType : int;

// What such a bar shows. A feature registers its own beside itself:
//   static const BarResource s_dumplings(28, {"ui/res/Monopoly/dumpling.png", 34, 0, dumplings});
struct BarResource {
    struct Look {
        std::string icon;
        u16 reward, id = 0;                        // as rewards are numbered
        std::optional<int> (*amount)() = nullptr;  // where rewards don't tell it; nothing: it isn't known yet
    };
    BarResource(int kind, Look look);  // kind: as E_UpdatePlayerType
    static const Look* Get(int kind);
};

// How much the user has of a resource. The icon tells what it is; the plus button offers more.
class D_ResourceBarCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    using Handler = std::function<void(D_Control*)>;
    void SetData(E_UpdatePlayerType kind, bool showPlus = false, BaseFrame* owner = nullptr, Handler plus = {});
    void Refresh();  // the amount follows the player

  private:
    void _showInfo();
    void _onPlus(D_Control* button);

    E_UpdatePlayerType m_kind{5};  // credit
    BaseFrame* m_owner = nullptr;
    Handler m_plus;
};
