#pragma once
#include "platform/ApplicationLayer.h"

// Takes the calls into the application layer without a virtual machine. It answers what a desktop answers; all other
// methods are missing.
class ApplicationLayerDouble {
  public:
    ApplicationLayerDouble();
    ~ApplicationLayerDouble();
    std::map<std::string, JavaResult> answers;
    int consentsToSign = 0;          // one after the other
    std::vector<std::string> calls;  // "buyItem(1001, 77)"; also those of missing methods
};
