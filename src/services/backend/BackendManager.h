#pragma once
#include "services/backend/BackendClient.h"

namespace GameServices {

/// Logs the player in to the server of scores. The game never waits for that: without it she plays offline, and the
/// login is tried again and again. It stands in the first scene and outlives all others.
class BackendManager : public Component {
 public:
  /// Logs in by the player's profile at the games service.
  void Authenticate(std::string_view dravonProfileId);

  Event<> OnPlayerLoggedIn;
  Event<> OnServicesReady;  // logged in or not, the game may begin

  /// The server's id for the player; empty before the login, and while another player logs in.
  const std::string& PlayerId() const { return playerId; }

 protected:
  void OnCreate() override;

 private:
  enum class ProfileField { DisplayName, DravonProfileId };

  void Login(bool isReattempt);
  void HandleLogin(const BackendClient::AnswerWith<BackendClient::Login>& answer, bool isReattempt);
  Routine ReattemptLogin();
  void InitializeServices();

  void CheckProfile(const BackendClient::Profile& profile);
  void UpdateProfile(ProfileField field, const std::string& value, const std::string& ofPlayer);

  std::string profileId, playerId;
  int attempt = 0;  // answers to earlier ones are ignored
  engine::RoutineHandle loginReattempt;
};

}  // namespace GameServices
