#pragma once
#include "uitoolkit/D_Custom.h"

class BaseFrame;
enum E_UpdatePlayerType : int;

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
