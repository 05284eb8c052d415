/*
 * Logs a player in to the score server and tells the others when the game may go on. A first
 * failure starts the services all the same, and new attempts follow until one succeeds. After a
 * login the profile is completed with a display name and the player's id. Answers come late, so
 * each is checked against the present attempt or player before it has any effect.
 */
#include "services/backend/BackendManager.h"

#include "engine/text/Emoji.h"
#include "kit/Logging.h"
#include "services/AnalyticsManager.h"
#include "services/DravonManager.h"
#include "services/PlayerIdentities.h"
#include "services/backend/BackendLeaderboardsService.h"
#include "services/backend/StatisticUpdater.h"
#include "services/sdk/DravonPlayerIdentity.h"

namespace GameServices {

static std::string ToText(const BackendClient::Error& error) {
  return std::to_string(error.code) + " / " + error.report;
}

void BackendManager::OnCreate() {
  static Ref<BackendManager> first;
  // A second manager destroys itself before it is kept across scenes or listens to the event.
  if (first) return object().Destroy();
  first = this;
  engine::Scenes::Keep(object());
  DravonManager::OnUIHidden.Add({this, DravonPlayerIdentities::HandleDravonUIHidden});
}

void BackendManager::Authenticate(std::string_view dravonProfileId) {
  // A waiting attempt would otherwise log in once more beside the new one.
  StopRoutine(loginReattempt);
  if (dravonProfileId != profileId) playerId.clear();  // the scores of one player never go to another
  profileId = dravonProfileId;
  Login(false);
}

void BackendManager::Login(bool isReattempt) {
  // Each login takes the next number. If attempt 2 starts before attempt 1 is answered, the answer
  // to 1 finds 2 in `attempt` and is dropped.
  BackendClient::Get().LoginWithCustomId(profileId).Then(
      {this, [=, this, asked = ++attempt](const BackendClient::AnswerWith<BackendClient::Login>& answer) {
         if (asked == attempt) HandleLogin(answer, isReattempt);
       }});
}

void BackendManager::HandleLogin(const BackendClient::AnswerWith<BackendClient::Login>& answer, bool isReattempt) {
  if (answer.error) {
    Logging::LogError(ToText(*answer.error));
    // Only the first failure does this. Later ones just wait for the next attempt, as the game has
    // already begun.
    if (!isReattempt) InitializeServices();
    loginReattempt = StartRoutine(ReattemptLogin());
    return;
  }
  Logging::Log((isReattempt ? "HandleLoginReattemptSuccess logged In as: " : "Logged In as: ") + answer.value.playerId);
  // This must be compared before the next line overwrites the old id. It was cleared if the
  // profile changed, so then it counts as a new user.
  bool isSameUser = playerId == answer.value.playerId;
  playerId = answer.value.playerId;
  OnPlayerLoggedIn();
  if (isReattempt) {
    CheckProfile(answer.value.profile);
    AnalyticsManager::Start(profileId);
  } else if (isSameUser) {
    Logging::Log("Logged in with the same user");
    if (engine::Scenes::ActiveName() == "UI_SplashScreen") OnServicesReady();
  } else {
    InitializeServices();
    CheckProfile(answer.value.profile);
  }
}

Routine BackendManager::ReattemptLogin() {
  co_yield engine::RealSeconds(30);
  Login(true);
}

// The components are added once, but the event is raised at each call, so that whoever waits for
// it gets on after a change of player, too.
void BackendManager::InitializeServices() {
  if (object().Get<StatisticUpdater>()) {
    Logging::Log("Services already initialized");
  } else {
    object().Add<StatisticUpdater>();
    object().Add<BackendLeaderboardsService>();
  }
  OnServicesReady();
}

// Others see the player on the leaderboards as an emoji, the display name. The avatar's address holds the player's id
// at the games service.
void BackendManager::CheckProfile(const BackendClient::Profile& profile) {
  auto emoji = engine::Emoji::All();
  if (profile.displayName.empty() && emoji && emoji->Count() > 1) {
    Random::State play = Random::Save();  // the answer comes at any time, and play must not notice
    UpdateProfile(ProfileField::DisplayName, emoji->Name(Random::Range(0, emoji->Count() - 1)), playerId);
    Random::Restore(play);
  }
  auto player = Dravon::DravonPlayerIdentity::GetCurrentPlayer();
  if (!player) return;
  if (!player->playerId.empty())
    DravonPlayerIdentities::AddPlayerIdentity(player->playerId, player->handle.value_or(""));
  if (profile.avatarUrl.empty() || profile.avatarUrl != player->playerId)
    UpdateProfile(ProfileField::DravonProfileId, player->playerId, playerId);
}

// Tries again 3 seconds after each error, until it succeeds, the player changes or the login is
// gone.
void BackendManager::UpdateProfile(ProfileField field, const std::string& value, const std::string& ofPlayer) {
  constexpr float pause = 3;  // seconds
  BackendClient& client = BackendClient::Get();
  // At first `ofPlayer` refers to the member itself and is equal. The lambdas below hold a copy of
  // its text, so a later attempt notices that another player has come and gives up.
  if (ofPlayer != playerId || !client.IsLoggedIn()) return;
  auto answer = field == ProfileField::DisplayName ? client.UpdateDisplayName(value) : client.UpdateAvatarUrl(value);
  answer.Then({this, [=, this](const BackendClient::AnswerWith<BackendClient::Nothing>& done) {
                 if (!done.error) return;
                 Logging::LogError("HandleUpdate" + engine::NameOf(field) + "Error: " + ToText(*done.error));
                 CallAfter(pause, [=, this] { UpdateProfile(field, value, ofPlayer); });
               }});
}

}  // namespace GameServices
