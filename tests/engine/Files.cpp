/*
 * Tests reading and writing files by name, and the settings stored as JSON in the writable folder.
 * A plain name is looked up in the package before the writable folder, unless a search path
 * changes the order. Much of it is about interruption: a killed write, the leftovers of one, and a
 * settings file cut short must not yield half a value.
 */
#include "engine/Files.h"

#include <sys/wait.h>

#include <filesystem>

#include "engine/UserDefaults.h"
#include "tests/support/Package.h"

using namespace engine;

namespace {

struct Writable : testing::Test {
    Package package;
    Files* files = Files::instance();
    std::string folder = files->getWritablePath();
};

TEST_F(Writable, NamesAreLookedUpInOrder) {
    package.write("both", "package");
    package.write("folder/file", "");
    files->write("both", "writable");
    files->write("mine", "writable");
    EXPECT_EQ(files->read("both"), "package");
    EXPECT_EQ(files->read("mine"), "writable");
    EXPECT_EQ(files->read(folder + "both"), "writable");
    EXPECT_FALSE(files->exists("folder"));
    // A missing file would lie in the package, not in the writable folder.
    EXPECT_FALSE(files->fullPath("none").starts_with(folder));
    EXPECT_EQ(files->read("folder"), std::nullopt);
    EXPECT_EQ(files->read("none"), std::nullopt);

    // An added path is searched before the package, and removing it restores the old order.
    files->addSearchPath(folder);
    EXPECT_EQ(files->read("both"), "writable");
    files->removeSearchPath(folder);
    EXPECT_EQ(files->read("both"), "package");
}

TEST_F(Writable, AFileIsOldOrNewNeverHalf) {
    // A megabyte takes long enough to write that the kill can land in the middle, and the four
    // delays try different moments.
    const std::string old(1 << 20, 'o'), fresh(1 << 20, 'n');
    for (int microseconds : {100, 300, 1000, 3000}) {
        ASSERT_TRUE(files->write("file", old));
        pid_t writer = fork();
        if (writer == 0)
            while (true) files->write("file", fresh);
        usleep(microseconds);
        kill(writer, SIGKILL);
        // The file is read only once the child is gone, so nothing can change it meanwhile.
        waitpid(writer, nullptr, 0);
        const auto content = files->read("file");
        EXPECT_TRUE(content == old || content == fresh);
    }
    EXPECT_FALSE(files->write("no/such/folder", "x"));
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(folder + "file").permissions(), perms::owner_read | perms::owner_write)
        << "some files have the device's id and keys";

    files->write("half.XyZabc.unsaved", "what a killed write leaves");
    // Setting the folder clears unfinished files, including any from the writers killed above.
    files->setWritable(folder);
    for (const auto& entry : std::filesystem::directory_iterator(folder)) EXPECT_EQ(entry.path().filename(), "file");
}

TEST_F(Writable, UserDefaultsSurviveARestart) {
    UserDefaults* defaults = UserDefaults::instance();
    defaults->reload();
    defaults->setText("text", "a=\"b\"\nü😀");
    defaults->setDouble("double", 0.1);
    defaults->setBool("flag", true);
    defaults->flush();
    // Reloading makes the values come from the disk, not from memory.
    defaults->reload();
    EXPECT_EQ(defaults->getText("text"), "a=\"b\"\nü😀");
    EXPECT_EQ(defaults->getDouble("double"), 0.1);
    EXPECT_TRUE(defaults->getBool("flag"));
    EXPECT_EQ(defaults->getInt("absent", 7), 7);
    EXPECT_EQ(defaults->getInt("text", 7), 7);

    // JSON that breaks off must lead to the defaults, not keep the values from before.
    files->write("defaults.json", "{\"text\": [");
    defaults->reload();
    EXPECT_EQ(defaults->getText("text", "absent"), "absent");
}

}  // namespace
