#pragma once

#include <string>
#include <vector>

#include "data/profile/ServerConfigFile.h"

/// What differs from one edition of the game to the next, from `assets/build_settings.json`.
/// The build's id is not among it: that comes from the commit (engine::App).
struct BuildSettings {
    struct Server {
        std::int32_t ID = 0;
        std::string Name;
        std::string ApplicationID;  // these two name the game to its server; they are no secrets
        std::string DotNetKey;
        std::string ServerURL;
        std::string ConfigUrlFormat;  // {0} is the protocol's version
        std::string SecondaryConfigUrlFormat;
        Data::ServerConfigFile DefaultConfig;  // when none can be downloaded

        template <class V> static void Fields(V& v) {
            v("ID", &Server::ID);
            v("Name", &Server::Name);
            v("ApplicationID", &Server::ApplicationID);
            v("DotNetKey", &Server::DotNetKey);
            v("ServerURL", &Server::ServerURL);
            v("ConfigUrlFormat", &Server::ConfigUrlFormat);
            v("SecondaryConfigUrlFormat", &Server::SecondaryConfigUrlFormat);
            v("DefaultConfig", &Server::DefaultConfig);
        }
    };

    /// What the menus open.
    struct LinkList {
        std::string FacebookHttpUrl;
        std::string FacebookUrl;  // opens the network's own app
        std::string TwitterUrl;
        std::string InstagramUrl;
        std::string YoutubeChannelUrl;
        std::string HelpFaqUrl;
        std::string ForumUrl;
        std::string WebsiteUrl;
        std::string PrivacyPolicyUrl;
        std::string StoreUrl;
        std::string AppLinkUrl;  // these two go with an invitation of friends
        std::string InvitationPictureUrl;

        template <class V> static void Fields(V& v) {
            v("FacebookHttpUrl", &LinkList::FacebookHttpUrl);
            v("FacebookUrl", &LinkList::FacebookUrl);
            v("TwitterUrl", &LinkList::TwitterUrl);
            v("InstagramUrl", &LinkList::InstagramUrl);
            v("YoutubeChannelUrl", &LinkList::YoutubeChannelUrl);
            v("HelpFaqUrl", &LinkList::HelpFaqUrl);
            v("ForumUrl", &LinkList::ForumUrl);
            v("WebsiteUrl", &LinkList::WebsiteUrl);
            v("PrivacyPolicyUrl", &LinkList::PrivacyPolicyUrl);
            v("StoreUrl", &LinkList::StoreUrl);
            v("AppLinkUrl", &LinkList::AppLinkUrl);
            v("InvitationPictureUrl", &LinkList::InvitationPictureUrl);
        }
    };

    /// A device must be *above* every one of these, so -1 lets a device pass that reports 0.
    struct DeviceMinimums {
        std::int32_t systemMemory = 0;  // these two in megabytes
        std::int32_t graphicsMemory = 0;
        std::int32_t graphicsShaderLevel = 0;
        std::int32_t processorCount = 0;
        std::int32_t processorFrequency = 0;  // MHz
        float screenSize = 0;                 // inches

        template <class V> static void Fields(V& v) {
            v("systemMemory", &DeviceMinimums::systemMemory);
            v("graphicsMemory", &DeviceMinimums::graphicsMemory);
            v("graphicsShaderLevel", &DeviceMinimums::graphicsShaderLevel);
            v("processorCount", &DeviceMinimums::processorCount);
            v("processorFrequency", &DeviceMinimums::processorFrequency);
            v("screenSize", &DeviceMinimums::screenSize);
        }
    };

    std::vector<Server> Servers;
    Data::NetAddrData Statistics;  // where telemetry goes until a server names another place
    LinkList Links;
    std::string LeaderboardId;
    DeviceMinimums MinRequirements;
    std::vector<std::string> BlockedDeviceModels;
    std::string ForcedLocalPlayerId;  // the platform's player whose profile is never taken from the saved game
    std::string PlatformProfile;      // "Desktop" or "Phone"

    /// Read on first use.
    static const BuildSettings& Current();

    template <class V> static void Fields(V& v) {
        v("Servers", &BuildSettings::Servers);
        v("Statistics", &BuildSettings::Statistics);
        v("Links", &BuildSettings::Links);
        v("LeaderboardId", &BuildSettings::LeaderboardId);
        v("MinRequirements", &BuildSettings::MinRequirements);
        v("BlockedDeviceModels", &BuildSettings::BlockedDeviceModels);
        v("ForcedLocalPlayerId", &BuildSettings::ForcedLocalPlayerId);
        v("PlatformProfile", &BuildSettings::PlatformProfile);
    }
};
