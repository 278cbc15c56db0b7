#pragma once
#include "engine/Texture.h"

// A fresh content folder, with a writable one in it, gone with the test.
class Package {
  public:
    Package();
    ~Package();
    void write(const std::string& name, const std::string& text) const;
    void write(const std::string& name, const engine::Image& picture) const;

  private:
    std::string m_folder;
};
