/*
 * Calls the game's platform functions through a real Java virtual machine and checks what they
 * leave in the writable folder: a key and a device name that only their owner can read, and the
 * player's consent.
 */
#include <sys/stat.h>

#include "Classes/Logic/Game/GameLogic.h"
#include "Folders.h"
#include "desktop/VirtualMachine.h"
#include "engine/Files.h"
#include "platform/ApplicationLayer.h"
#include "tests/support/Package.h"

namespace {

TEST(DesktopLayer, KeepsSecretsWhereOnlyTheirOwnerCanRead) {
    Package package;
    JNIEnv* env = startVirtualMachine(BUILD_DIR "/java", BUILD_DIR "/bin");
    ASSERT_TRUE(env);
    env->FindClass("com/InvokeHelper");

    EXPECT_EQ(android_GetKey(), "");
    // The emoji takes four bytes in UTF-8, but JNI's own encoding writes it as two surrogates, so
    // this breaks if strings are passed on unconverted.
    android_setAccessKey("sé😀ret");
    EXPECT_EQ(android_GetKey(), "sé😀ret");
    const std::string device = android_GetMacAddressEx();
    EXPECT_FALSE(device.empty());
    EXPECT_EQ(android_GetMacAddressEx(), device);
    for (const char* name : {"key", "device"}) {
        struct stat status = {};
        ASSERT_EQ(stat((engine::Files::instance()->getWritablePath() + name).c_str(), &status), 0);
        // The mask removes the file type, which st_mode holds as well.
        EXPECT_EQ(status.st_mode & 0777, 0600u) << name;
    }
    EXPECT_TRUE(android_checkKvoCompleteState());
    EXPECT_FALSE(android_GameVersion().empty());
}

TEST(DesktopLayer, KeepsWhetherTheGameMayTellHowItIsPlayed) {
    Package package;
    JNIEnv* env = startVirtualMachine(BUILD_DIR "/java", BUILD_DIR "/bin");
    ASSERT_TRUE(env);
    env->FindClass("com/InvokeHelper");
    const auto isAgreed = [] { return GameLogic::m_pThis->GetProtocolIsSelect(Purpose_Analytics); };
    android_agreementDialogUpdateUserConsent(Purpose_Analytics, "");
    EXPECT_TRUE(isAgreed());
    // The first argument lists what is agreed to, the second what is refused.
    android_agreementDialogUpdateUserConsent("", Purpose_Analytics);
    EXPECT_FALSE(isAgreed());
    EXPECT_EQ(package.writable.read("consent"), "no");
}

}  // namespace
