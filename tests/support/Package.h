#pragma once
#include "engine/Texture.h"

// A fresh folder, gone with the test.
class TestFolder {
  public:
    TestFolder();
    ~TestFolder();
    const std::string& path() const { return m_path; }  // ends in "/"
    void write(const std::string& name, const std::string& text) const;
    void write(const std::string& name, const engine::Image& picture) const;
    std::string read(const std::string& name) const;  // "" when there is none

  private:
    std::string m_path;
};

struct WritableFolder : TestFolder {
    WritableFolder();
};

// The game's content, with a writable folder.
struct Package : TestFolder {
    Package();
    WritableFolder writable;
};
