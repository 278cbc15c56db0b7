#include "localdata/FetchFile.h"

#include <filesystem>

#include "Classes/UI/Common/AlertFrame.h"

using engine::HttpClient;
using engine::HttpRequest;
using engine::HttpResponse;

i64 SizeOfFile(const std::string& path) {
    std::error_code missing;
    const auto size = std::filesystem::file_size(path, missing);
    return missing ? -1 : i64(size);
}

void ShowStorageFull() {
    AlertFrame* alert = AlertFrame::m_pThis;
    if (alert->IsShow()) return;  // an open alert must keep its button's action
    alert->setAlertType({});
    alert->SetTipsInfo(68, 226, 1, false);
}

// A file that the transfer's thread fills. The main thread closes it only after the handler was removed.
struct Target {
    explicit Target(const std::string& path) : file(fopen(path.c_str(), "ab"), fclose) {}
    void append(const std::string& body, size_t newest) {
        failed = failed || fwrite(body.data() + body.size() - newest, 1, newest, file.get()) != newest;
    }
    void close() { failed = fclose(file.release()) != 0 || failed; }

    std::unique_ptr<FILE, int (*)(FILE*)> file;
    bool failed = false;
};

// True if no transfer can go on behind these bytes: the server has something else, or sends only whole files.
static bool isUseless(const HttpResponse& response, i64 held, i64 size) {
    constexpr int Whole = 200, NoSuchRange = 416;
    if (response.succeeded) return held < size;
    return response.request->startByte && (response.status == Whole || response.status == NoSuchRange);
}

engine::Ptr<HttpRequest> FetchFile(const std::string& url, const std::string& path, i64 size, engine::Ref* owner,
                                   Fetched done) {
    const auto target = std::make_shared<Target>(path);
    if (!target->file) return nullptr;
    auto request = engine::Ptr<HttpRequest>::take(new HttpRequest);
    request->url = url;
    request->target = owner;
    request->timeouts = {.connect = 20, .read = 20};
    request->startByte = std::max<i64>(SizeOfFile(path), 0);
    request->mostBytes = size_t(size);
    request->setChunk([target](HttpRequest&, const std::string& body, size_t newest) { target->append(body, newest); });
    request->done = [target, path, size, done = std::move(done)](HttpResponse& response) {
        response.request->setChunk(nullptr);
        target->close();
        const i64 held = response.request->startByte;
        std::error_code ignored;  // the body of an error answer doesn't belong into the file
        if (!response.succeeded && response.status >= 400) std::filesystem::resize_file(path, held, ignored);
        if (isUseless(response, SizeOfFile(path), size)) std::filesystem::remove(path, ignored);
        if (target->failed) {
            std::filesystem::remove(path, ignored);
            ShowStorageFull();
        }
        done(response, target->failed);
    };
    HttpClient::instance()->send(request);
    return request;
}
