#pragma once
// Files in the cloud that a player reaches from every device. They lie on a server, each at its own address
// below the store's; the server decides by the access token who may read and write them. Without an address
// there is no cloud.

#include <functional>
#include <string>

#include "engine/base/Request.h"
#include "engine/net/Http.h"
#include "engine/scene/Routine.h"

namespace platform {

class CloudFiles : public engine::Module {
  public:
    explicit CloudFiles(engine::World& ofWorld) : world(ofWorld) {}
    static CloudFiles& Current() { return engine::World::Current().Get<CloudFiles>(); }

    enum Code { Success = 0, Failure = -1, ObjectNotFound = -13010 };  // others are the server's status
    struct Reply {
        int code = Failure;
        std::string bytes;
        std::string error;  // for the player
    };
    // Names are parts of an address: Http::Encode makes one of any text.
    engine::Request<Reply> Read(const std::string& name, const std::string& accessToken);
    engine::Request<Reply> Write(const std::string& name, const std::string& accessToken, std::string bytes);
    engine::Request<Reply> Remove(const std::string& name, const std::string& accessToken);

    std::string address;
    double retryTime = 30;  // seconds in which a transfer is tried again, and after which it has failed
    std::function<engine::Request<engine::HttpReply>(engine::HttpRequest)> send = engine::Http::Ask;

  private:
    engine::Request<Reply> Begin(engine::HttpRequest request, const std::string& name,
                                 const std::string& accessToken);
    engine::Routine Transfer(engine::HttpRequest request, engine::Answer<Reply> answer);

    engine::World& world;
};

}  // namespace platform
