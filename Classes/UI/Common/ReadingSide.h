#pragma once
#include "Classes/Logic/Tools/Tool_Edition.h"

// For screens that move controls and still need to know where the layout has them. Only a change of the reading
// direction puts controls back there, so _setText reads their places then and at first:
//   if (m_readingSide.IsNew()) m_home = Get("BtnSpeed")->getPosition();
class ReadingSide {
  public:
    bool IsNew() { return std::exchange(m_isMirrored, IsArial()) != IsArial(); }

  private:
    std::optional<bool> m_isMirrored;
};
