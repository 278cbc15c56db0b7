#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/UI/Event/Optional/OptionalOfferFrame.h"

class OptionalFrame : public OptionalOfferFrame {
  public:
    static inline Single<OptionalFrame> m_pThis;
    OptionalFrame() : OptionalOfferFrame("Optional.xml", 6) {}
};
