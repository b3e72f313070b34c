#pragma once
// Where this build of the game reaches the world outside: servers, shops, pages and people. Written in
// assets/tables/deployment.json, so that a build for another market or for testing needs no other code. An
// address that is empty has nothing behind it, and its button is not shown.

#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct Deployment {
    bool isForPlayers = false;            // then it keeps no log
    std::string timeServer;               // any page that says when it was sent
    std::vector<std::string> probePages;  // any that answer whoever is online
    std::string cloudFiles;               // folder of the cloud's file store
    std::string webservice;  // of the game itself, up to its "/api"; without one the device answers
    std::string chat;        // where players write to each other; without one there is no chat
    std::string feedback;    // takes what players write to those who make the game
    std::string storeKey;   // with which the shop of the device signs purchases; without one they are trusted
    std::string scoreSalt;  // before a score in its checksum, as that service knows it
    std::string supportMail, privacyPolicy;
    std::string supportPhone;  // its number
    std::string fanPage, fanGroup, discord, wiki, forum;
    std::string fanPageApp, fanGroupApp;  // the first two in the app of their network
    std::string webPayment;               // where diamonds are bought without the shop of the device
    std::string offlineNotice;            // tells what became of accounts that the former service kept
    std::string moreGames;                // the maker's other games in the shop
    std::string appStorePage, appStoreId;
    std::string appLink, previewPicture;  // for invitations
    FIELDS(Deployment, isForPlayers, timeServer, probePages, cloudFiles, webservice, chat, feedback, storeKey,
           scoreSalt, supportMail, privacyPolicy, supportPhone, fanPage, fanGroup, discord, wiki, forum,
           fanPageApp, fanGroupApp, webPayment, offlineNotice, moreGames, appStorePage, appStoreId, appLink,
           previewPicture)

    static const Deployment& Get();

    static std::string RatingPage();  // in the shop of the device
    // A letter to the support with the player's id and the version in it.
    std::string SupportLetter(const std::string& subject, const std::string& playerId,
                              const std::string& version) const;
};

}  // namespace game
