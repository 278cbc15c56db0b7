/*
 * Performs HTTP requests one after another on a worker thread and reports them on the main thread.
 * send builds a Transfer and queues it, _work performs it and moves it to the finished ones, and
 * dispatchResponseCallbacks, scheduled while requests are pending, hands over one per call. The
 * mutex guards both queues; m_pending needs no lock, as the worker doesn't touch it.
 */
#include "Classes/Net/CurlClient.h"

#include "Classes/Logic/Game/Configuration.h"
#include "engine/Curl.h"
#include "engine/Director.h"

using engine::Director;

// One request. Only the main thread makes and destroys it, because references are counted there; the worker performs
// it.
struct CurlClient::Transfer {
    CurlResponse response;
    CURL* easy = engine::openTransfer();
    curl_slist* headers = nullptr;
    curl_mime* form = nullptr;
    CURLcode result = CURLE_OK;  // the first step's error
    char error[CURL_ERROR_SIZE] = "";

    Transfer(CurlRequest* request, std::atomic<bool>& stopping) {
        response.request = request;
        for (const std::string& line : request->headers) headers = curl_slist_append(headers, line.c_str());
        set(CURLOPT_ERRORBUFFER, error);
        set(CURLOPT_CONNECTTIMEOUT, 30L);
        set(CURLOPT_TIMEOUT, long(request->seconds));
        set(CURLOPT_HTTPHEADER, headers);
        set(CURLOPT_URL, request->url.c_str());
        const bool isSaved = request->kind == CurlRequest::Get;  // other answers are read at once, on the main thread
        set(CURLOPT_WRITEFUNCTION, isSaved ? append<64> : append<1>);
        set(CURLOPT_WRITEDATA, &response.body);
        set(CURLOPT_HEADERFUNCTION, append<1>);
        set(CURLOPT_HEADERDATA, &response.headers);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFOFUNCTION, isStopping);
        set(CURLOPT_XFERINFODATA, &stopping);
        setContent(*request);
    }
    ~Transfer() {
        // The handle goes first, because it refers to the form and the headers until it is cleaned
        // up.
        curl_easy_cleanup(easy);
        curl_mime_free(form);
        curl_slist_free_all(headers);
    }

    // Later steps can't hide the first error, and perform doesn't start a transfer whose setup has
    // failed.
    void check(CURLcode code) {
        if (result == CURLE_OK) result = code;
    }
    template <class T>
    void set(CURLoption option, T value) {
        check(curl_easy_setopt(easy, option, value));
    }
    void setContent(const CurlRequest& request) {
        switch (request.kind) {
            case CurlRequest::Get:
                return set(CURLOPT_FOLLOWLOCATION, 1L);
            case CurlRequest::Upload:
                return attachFile(request);
            case CurlRequest::Put:
                set(CURLOPT_CUSTOMREQUEST, "PUT");
                set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
                // libcurl doesn't copy this body, so the request must keep it unchanged until the
                // transfer has been performed. The size is set separately, so that zero bytes
                // don't end the body early.
                return set(CURLOPT_POSTFIELDS, request.body.c_str());
            case CurlRequest::Delete:
                set(CURLOPT_CUSTOMREQUEST, "DELETE");
                return set(CURLOPT_FOLLOWLOCATION, 1L);
        }
    }
    void attachFile(const CurlRequest& request) {
        form = curl_mime_init(easy);
        curl_mimepart* game = curl_mime_addpart(form);
        check(curl_mime_name(game, "g_id"));
        // curl_mime_data copies the text, so the temporary string may go at once.
        check(curl_mime_data(game, std::to_string(u32(g_GameID)).c_str(), CURL_ZERO_TERMINATED));
        curl_mimepart* file = curl_mime_addpart(form);
        check(curl_mime_name(file, request.formField.c_str()));
        // Only the path is stored here. The file is read during the transfer and has to stay in
        // place until then.
        check(curl_mime_filedata(file, request.filePath.c_str()));
        set(CURLOPT_MIMEPOST, form);
    }

    template <size_t Megabytes>
    static size_t append(char* data, size_t, size_t length, void* into) {
        std::string& text = *static_cast<std::string*>(into);
        // Returning less than was offered makes libcurl stop with a write error. The limits are
        // 67,108,864 bytes for append<64> and 1,048,576 for append<1>, counted over the whole text
        // and not per call.
        if (text.size() + length > Megabytes << 20) return 0;  // the transfer fails
        text.append(data, length);
        return length;
    }
    // A value other than 0 aborts the transfer, so the destructor needn't wait for the request's
    // full timeout.
    static int isStopping(void* stopping, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
        return *static_cast<std::atomic<bool>*>(stopping);
    }

    void perform() {
        // Stays -1 if no answer was received in full.
        long status = -1;
        if (result == CURLE_OK) result = curl_easy_perform(easy);
        if (result == CURLE_OK) curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        response.status = int(status);
        // Only 200 is a success, not 201 or 204. An answer such as 404 leaves `error` empty,
        // because the transfer itself went well.
        response.succeeded = status == 200;
        // libcurl doesn't fill the buffer for every error; then the general text for the code is
        // used.
        if (result != CURLE_OK) response.error = *error ? error : curl_easy_strerror(result);
    }
};

CurlClient* CurlClient::getInstance() {
    static CurlClient client;
    return &client;
}

CurlClient::~CurlClient() {
    {
        // Without the lock, the flag could change between the worker's check and its sleep. The
        // wake-up would be lost and join would wait forever.
        std::lock_guard lock(m_mutex);
        m_stopping = true;
    }
    m_wake.notify_one();
    m_worker.join();
}

void CurlClient::send(CurlRequest* request) {
    ++m_pending;
    Director::instance()->scheduler().schedule(this, {this, &CurlClient::dispatchResponseCallbacks});
    // Built before the lock is taken, so that the worker isn't held up by the setup.
    auto transfer = std::make_unique<Transfer>(request, m_stopping);
    std::lock_guard lock(m_mutex);
    m_queue.push_back(std::move(transfer));
    m_wake.notify_one();
}

void CurlClient::_work() {
    std::unique_lock lock(m_mutex);
    while (true) {
        m_wake.wait(lock, [this] { return m_stopping || !m_queue.empty(); });
        // Requests still queued at this point are not performed, and their handlers are not
        // called.
        if (m_stopping) return;
        auto transfer = std::move(m_queue.front());
        m_queue.pop_front();
        // The network runs without the lock; otherwise send and dispatchResponseCallbacks would
        // block the main thread for the whole transfer.
        lock.unlock();
        transfer->perform();
        lock.lock();
        // Ownership moves on under the lock, so the worker's pointer is empty when it goes out of
        // scope and the main thread destroys the transfer.
        m_finished.push_back(std::move(transfer));
    }
}

void CurlClient::dispatchResponseCallbacks(float) {
    std::unique_ptr<Transfer> transfer;
    {
        // The lock ends with this block, before the handler runs: a handler that calls send would
        // otherwise lock the same mutex twice.
        std::lock_guard lock(m_mutex);
        if (m_finished.empty()) return;
        transfer = std::move(m_finished.front());
        m_finished.pop_front();
    }
    // Done before the handler is called. If that sends a new request, m_pending goes from 0 to 1
    // and send schedules this method again.
    if (--m_pending == 0)
        Director::instance()->scheduler().unschedule(this, {this, &CurlClient::dispatchResponseCallbacks});
    if (const auto done = transfer->response.request->done) done(transfer->response);
}
