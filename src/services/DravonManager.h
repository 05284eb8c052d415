#pragma once
#include "kit/Platform.h"
#include "services/sdk/DravonEvent.h"

/// Ties a run of the program to the player who is signed in at the games service. When she comes her save is read and
/// the backend is told; when she goes, or another one comes, the game returns to the splash screen. There is one, which
/// outlives all scenes.
class DravonManager : public Component, public Dravon::Event::DravonEventReceiver {
 public:
  /// Whether the game can begin: her save and the backend are there, or have failed.
  static bool IsReady();
  /// The service's overlay no longer covers the game.
  static inline Event<> OnUIHidden;

  static bool UserIsAuthenticated() { return !currentProfileId.empty(); }
  /// Forgets who was signed in, and begins anew with whoever is now.
  static void ClearSessionAndRestartGame();
  /// Tells the games service that she has chosen another language.
  static void SetLocale(const Dravon::DravonSdk::Locale& locale);

  // The button that opens the service's overlay
  static inline bool HasMenuButton = false;  // for the port to a phone: a desktop has none
  static void ShowMenu();
  static void HideMenu();

  /// Call it before the first scene opens. Every scene but the splash screen relies on the save, so this waits for it.
  static void Begin(std::string_view firstScene);

  void OnDravonUIVisible() override;
  void OnDravonUIHidden() override;
  void OnUserStateChange(const Dravon::DravonSdk::DravonSdkState& state) override;

 protected:
  void OnCreate() override;
  void OnStep() override;
  void OnQuit() override;

 private:
  void SignIn(const Dravon::DravonSdk::DravonProfile& profile);

  static inline std::string currentProfileId;
  // Whom the service has named last. It tells only of changes, so she is signed in again after a restart of the game.
  static inline std::optional<Dravon::DravonSdk::DravonProfile> present;
  static inline bool areBackendServicesReady = false, isRestartDue = false;
};
