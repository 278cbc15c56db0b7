#pragma once
#include "engine/Texture.h"

// A fresh content folder, gone with the test.
class Package {
  public:
    Package();
    ~Package();
    void write(const std::string& name, const std::string& text) const;
    void write(const std::string& name, const engine::Image& picture) const;

  private:
    std::string m_folder;
};
