/*
 * Runs a web socket server on a loopback port in a thread of its own, so that a client under test
 * talks to a real socket. The thread accepts a connection, answers the upgrade request, sends the
 * opening packet, then unmasks and stores what comes until the connection ends, and only then
 * accepts the next. The test's thread meanwhile writes to the same client socket and reads what
 * was stored, so the stored texts sit behind a mutex, while the socket's number and the count of
 * visits are atomic. A polling helper lets the test wait for what the other thread does.
 */
#pragma once
// A chat's server on this machine, for one player at a time: it speaks Socket.IO over a web socket, says what
// the test wants, and keeps what it hears.

#include <arpa/inet.h>
#include <netinet/in.h>
#include <openssl/evp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace game {

class ChatServer {
  public:
    // Counts Socket.IO connects ("40"), not accepted sockets, and goes up before the "40" reply is
    // sent, so a client that has the reply is already counted.
    std::atomic<int> visits = 0;

    ChatServer() : listening(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listening, reinterpret_cast<sockaddr*>(&address), size);
        listen(listening, 8);
        // The zeroed address asked for port 0, so the system chose a free one, and only this call
        // tells which.
        getsockname(listening, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        // Started last, once the socket listens and the port is known. A negative result from
        // accept ends the loop and so the thread.
        thread = std::thread([this] {
            while ((client = accept(listening, nullptr, nullptr)) >= 0) Serve();
        });
    }
    // The order matters: with the listening socket shut first, the loop cannot wait for another
    // client once HangUp has ended the present one. The socket is closed after the join, when the
    // thread no longer uses its number.
    ~ChatServer() {
        shutdown(listening, SHUT_RDWR);
        HangUp();
        thread.join();
        close(listening);
    }
    std::string Url() const { return "ws://127.0.0.1:" + std::to_string(port); }

    // Only shuts the connection down: that wakes the recv in Serve, which then closes the socket
    // itself.
    void HangUp() { shutdown(client, SHUT_RDWR); }
    // Any frame, whole or not; the first byte says what it is.
    void SendFrame(uint8_t first, const std::string& text) {
        std::string frame{static_cast<char>(first)};
        // A server's frames carry no mask, so the second byte is the bare length up to 125. Longer
        // texts put 126 there and the length in two bytes, high one first: 200 becomes 126, 0,
        // 200. Two bytes reach to 65535.
        if (text.size() < 126)
            frame += static_cast<char>(text.size());
        else
            frame += {126, static_cast<char>(text.size() >> 8), static_cast<char>(text.size())};
        Send(frame + text);
    }
    // The json goes in as it stands, so it must be valid by itself: "still there" with 1 is sent
    // as 42["still there",1].
    void Say(const std::string& event, const std::string& json) {
        SendFrame(0x81, "42[\"" + event + "\"," + json + "]");
    }
    std::vector<std::string> Heard() {
        const std::lock_guard guard(lock);
        return heard;
    }

  private:
    // Without MSG_NOSIGNAL, writing to a client that has gone would end the test's process with
    // SIGPIPE.
    void Send(const std::string& bytes) { send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    // Waits for the whole count; a connection that ends earlier gives an empty string, which Serve
    // takes as the end.
    std::string Receive(size_t count) {
        std::string bytes(count, 0);
        return recv(client, bytes.data(), count, MSG_WAITALL) == static_cast<ssize_t>(count) ? bytes : "";
    }

    void Serve() {
        std::string request;
        // Byte by byte, so that nothing of the first frame behind the blank line is swallowed.
        for (std::string byte; !request.ends_with("\r\n\r\n") && !(byte = Receive(1)).empty();)
            request += byte;
        const std::string name = "Sec-WebSocket-Key: ";
        const size_t from = request.find(name) + name.size();
        // The web socket standard has the server append this fixed text to the client's key and
        // return the SHA-1 of both in Base64, which the client can check. The 20 bytes become 28
        // characters and a closing zero.
        const std::string key =
            request.substr(from, request.find("\r\n", from) - from) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
        unsigned char digest[EVP_MAX_MD_SIZE], text[64];
        unsigned size = 0;
        EVP_Digest(key.data(), key.size(), digest, &size, EVP_sha1(), nullptr);
        EVP_EncodeBlock(text, digest, static_cast<int>(size));
        Send(
            "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
            "Sec-WebSocket-Accept: " +
            std::string(reinterpret_cast<char*>(text)) + "\r\n\r\n");
        SendFrame(0x81, R"(0{"sid":"a","upgrades":[],"pingInterval":25000,"pingTimeout":20000})");
        for (std::string head; (head = Receive(2)).size() == 2;) {
            // The top bit only says that the frame is masked: 0x85 means 5 bytes.
            size_t length = head[1] & 0x7F;
            if (length == 126) {
                const std::string more = Receive(2);
                // Unsigned first, since a plain char may be negative: 0x01 and 0x2C give 300.
                length = static_cast<uint8_t>(more[0]) << 8 | static_cast<uint8_t>(more[1]);
            }
            const std::string mask = Receive(4);
            std::string said = length ? Receive(length) : "";
            for (size_t i = 0; i < said.size(); ++i) said[i] = static_cast<char>(said[i] ^ mask[i % 4]);
            if (said == "40") ++visits, SendFrame(0x81, R"(40{"sid":"b"})");
            // Held to the end of this pass only, so Heard() does not wait while the thread waits
            // for the next frame.
            const std::lock_guard guard(lock);
            heard.push_back(said);
        }
        close(client);
    }

    const int listening;
    int port = 0;
    std::atomic<int> client = -1;
    std::mutex lock;
    std::vector<std::string> heard;
    std::thread thread;
};

// In real time, since a server takes its own.
template <class Condition>
bool Soon(Condition&& isSo) {
    using Clock = std::chrono::steady_clock;
    for (const auto end = Clock::now() + std::chrono::seconds(10); Clock::now() < end;) {
        // Not asked again once it was true, so a condition may take something out of a queue as it
        // looks.
        if (isSo()) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
}

}  // namespace game
