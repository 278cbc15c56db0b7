#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Ref.h"

// A screen.
class BaseFrame : public engine::Ref {
  public:
    virtual void Show();
    virtual void Close(bool animated);
    virtual bool IsShow();
    virtual bool KeyBackClick() { return false; }  // true: the screen handled the back key itself
};
