/*
 * Gives access to the deployment table and builds two addresses from it and the package id: the
 * shop's rating page and a letter to the support.
 */
#include "game/core/Deployment.h"

#include "engine/net/Http.h"
#include "game/core/Names.h"
#include "game/core/Table.h"

namespace game {

static const TablesAt<Deployment> tables("deployment");

const Deployment& Deployment::Get() { return Table<Deployment>("deployment"); }

std::string Deployment::RatingPage() { return "market://details?id=" + std::string(packageId); }

std::string Deployment::SupportLetter(const std::string& subject, const std::string& playerId,
                                      const std::string& version) const {
    // Subject and body are encoded because spaces, ampersands or the line break would otherwise
    // break the address apart.
    return "mailto:" + supportMail + "?subject=" + Http::Encode(subject) +
           "&body=" + Http::Encode("Player Id: " + playerId + "\nVersion: " + version);
}

}  // namespace game
