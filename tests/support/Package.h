#pragma once
#include "engine/Texture.h"

// A new folder, deleted at the end of the test.
class TestFolder {
  public:
    TestFolder();
    ~TestFolder();
    const std::string& path() const { return m_path; }  // ends in "/"
    void write(const std::string& name, const std::string& text) const;
    void write(const std::string& name, const engine::Image& picture) const;
    std::string read(const std::string& name) const;  // "" if there is no such file

  private:
    std::string m_path;
};

struct WritableFolder : TestFolder {
    WritableFolder();
};

// A folder with the game's content, and a writable folder.
struct Package : TestFolder {
    Package();
    WritableFolder writable;
};
