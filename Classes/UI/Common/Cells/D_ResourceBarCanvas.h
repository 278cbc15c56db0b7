#pragma once
#include "uitoolkit/D_Custom.h"

class BaseFrame;
enum E_UpdatePlayerType : int;

// What a resource bar shows. A feature registers its resource beside itself:
//   static const BarResource s_dumplings(28, {"ui/res/Monopoly/dumpling.png", 34, 0, dumplings});
struct BarResource {
    struct Look {
        std::string icon;
        u16 reward, id = 0;                        // the resource's number in rewards
        std::optional<int> (*amount)() = nullptr;  // if rewards don't tell it; none: not known yet
    };
    BarResource(int kind, Look look);  // kind: an E_UpdatePlayerType
    static const Look* Get(int kind);
};

// A bar that shows how much the player has of a resource. The icon explains the resource; the plus button offers more.
class D_ResourceBarCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    using Handler = std::function<void(D_Control*)>;
    void SetData(E_UpdatePlayerType kind, bool showPlus = false, BaseFrame* owner = nullptr, Handler plus = {});
    void Refresh();  // once the amount has changed

  private:
    void _showInfo();
    void _onPlus(D_Control* button);

    E_UpdatePlayerType m_kind{5};  // starlight
    BaseFrame* m_owner = nullptr;
    Handler m_plus;
};
