/*
 * Writes a zip with minizip, which needs a path, into a TestFolder and returns the file's bytes.
 */
#include "tests/support/Zip.h"

#include <minizip/zip.h>

#include "tests/support/Package.h"

std::string zipOf(const std::map<std::string, std::string>& files, u32 mode) {
    const TestFolder folder;
    const std::string path = folder.path() + "made.zip";
    const zipFile zip = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    zip_fileinfo info{};
    // Unix permissions and file type stand in the upper 16 bits of the external attributes.
    info.external_fa = uLong(mode) << 16;
    for (const auto& [name, content] : files) {
        zipOpenNewFileInZip(zip, name.c_str(), &info, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 1);
        zipWriteInFileInZip(zip, content.data(), content.size());
        zipCloseFileInZip(zip);
    }
    // Closing writes the archive's directory, so the file is complete only after this.
    zipClose(zip, nullptr);
    return folder.read("made.zip");
}
