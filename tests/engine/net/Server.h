#pragma once
// A small HTTP server on this machine, for tests of whatever asks one.

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <string>
#include <thread>

namespace engine {

// Answers each connection on this machine with what the test says, and keeps what was asked.
class Server {
  public:
    std::string answer =
        "HTTP/1.1 200 OK\r\nDate: Wed, 23 Dec 2026 01:47:00 GMT\r\nContent-Length: 2\r\nConnection: "
        "close\r\n\r\nhi";
    std::string asked;

    Server() : listening(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listening, reinterpret_cast<sockaddr*>(&address), size);
        listen(listening, 8);
        getsockname(listening, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        thread = std::thread([this] { Serve(); });
    }
    ~Server() {
        shutdown(listening, SHUT_RDWR);
        thread.join();
        close(listening);
    }
    void Say(const std::string& body) {
        answer = "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) +
                 "\r\nConnection: close\r\n\r\n" + body;
    }
    std::string Url(const std::string& path = "/") const {
        return "http://127.0.0.1:" + std::to_string(port) + path;
    }

  private:
    void Serve() {
        for (int client; (client = accept(listening, nullptr, nullptr)) >= 0; close(client)) {
            char bytes[4096];
            const ssize_t count = recv(client, bytes, sizeof bytes, 0);
            asked.assign(bytes, static_cast<size_t>(std::max<ssize_t>(count, 0)));
            const std::string said = answer;  // the test says something else as soon as this has arrived
            if (!said.empty())
                send(client, said.data(), said.size(), MSG_NOSIGNAL);
            else
                recv(client, bytes, sizeof bytes, 0);  // says nothing until the client gives up
        }
    }
    int listening;
    int port = 0;
    std::thread thread;
};

}  // namespace engine
