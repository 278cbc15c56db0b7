/*
 * Makes temporary folders for tests and points the engine's Files at them. In a Package the member
 * `writable` is built before the constructor's body, so the writable folder is set first and the
 * package second.
 */
#include "tests/support/Package.h"

#include <filesystem>
#include <fstream>

#include "engine/Files.h"

namespace fs = std::filesystem;

TestFolder::TestFolder() : m_path((fs::temp_directory_path() / "folder.XXXXXX").string()) {
    // mkdtemp replaces the six X in place and needs them at the end, so the slash is added
    // afterwards.
    EXPECT_TRUE(mkdtemp(m_path.data()));
    m_path += '/';
}

TestFolder::~TestFolder() { fs::remove_all(m_path); }

void TestFolder::write(const std::string& name, const std::string& text) const {
    fs::create_directories(fs::path(m_path + name).parent_path());
    std::ofstream(m_path + name) << text;
}

void TestFolder::write(const std::string& name, const engine::Image& picture) const {
    // Creates the missing parent folders, and an empty file that the picture then replaces.
    write(name, "");
    EXPECT_TRUE(picture.write(m_path + name));
}

std::string TestFolder::read(const std::string& name) const {
    std::ifstream file(m_path + name);
    return {std::istreambuf_iterator(file), {}};
}

Package::Package() { engine::Files::instance()->setPackage(path()); }

WritableFolder::WritableFolder() { engine::Files::instance()->setWritable(path()); }
