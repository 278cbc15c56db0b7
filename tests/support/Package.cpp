#include "tests/support/Package.h"

#include <filesystem>
#include <fstream>

#include "engine/Files.h"

namespace fs = std::filesystem;

Package::Package() : m_folder((fs::temp_directory_path() / "package.XXXXXX").string()) {
    EXPECT_TRUE(mkdtemp(m_folder.data()));
    engine::Files::instance()->setPackage(m_folder);
    fs::create_directory(m_folder + "/writable");
    engine::Files::instance()->setWritable(m_folder + "/writable");
}

Package::~Package() { fs::remove_all(m_folder); }

void Package::write(const std::string& name, const std::string& text) const {
    const fs::path path = fs::path(m_folder) / name;
    fs::create_directories(path.parent_path());
    std::ofstream(path) << text;
}

void Package::write(const std::string& name, const engine::Image& picture) const {
    write(name, "");
    EXPECT_TRUE(picture.writePng(m_folder + "/" + name));
}
