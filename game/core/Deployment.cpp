#include "game/core/Deployment.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"
#include "engine/net/Http.h"
#include "game/core/Names.h"

namespace game {

const Deployment& Deployment::Get() {
    static const Deployment deployment = [] {
        Deployment read;
        const std::string file = "tables/deployment.json", text = ReadAsset(file).value_or("{}");
        Guarded("reading assets/" + file, [&] {
            ReadJson(JsonValue::Parse(text), TypeOf<Deployment>(), &read,
                     {.authored = true, .file = "assets/" + file, .text = text});
        });
        return read;
    }();
    return deployment;
}

std::string Deployment::RatingPage() { return "market://details?id=" + std::string(packageId); }

std::string Deployment::SupportLetter(const std::string& subject, const std::string& playerId,
                                      const std::string& version) const {
    return "mailto:" + supportMail + "?subject=" + Http::Encode(subject) +
           "&body=" + Http::Encode("Player Id: " + playerId + "\nVersion: " + version);
}

}  // namespace game
