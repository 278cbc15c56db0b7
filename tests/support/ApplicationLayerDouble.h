#pragma once
#include "platform/ApplicationLayer.h"

// A stand-in for the application layer, without a virtual machine. It answers like a desktop. Methods that a desktop
// lacks are missing here, too.
class ApplicationLayerDouble {
  public:
    ApplicationLayerDouble();
    ~ApplicationLayerDouble();
    std::map<std::string, JavaResult> answers;
    int consentsToSign = 0;          // number of consents that the player still has to sign
    std::vector<std::string> calls;  // "buyItem(1001, 77)"; also calls of missing methods
};
