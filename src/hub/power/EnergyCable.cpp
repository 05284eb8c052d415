#include "hub/power/EnergyCable.h"

#include "camera/CameraFollow.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Templates.h"
#include "hub/power/EnergyCableConnector.h"
#include "kit/ExtensionMethods.h"
#include "stage/SmallBehaviours.h"

struct EnergyCable::States : StatesOf<States, EnergyCable> {
  explicit States(EnergyCable& cable) : StatesOf(cable) { Start<PoweredDown>(); }

  struct BaseState : SKState<States> {
    virtual Vector2 EvaluatePosition() const = 0;
  };

  struct PoweredDown : BaseState {
    void begin() override {
      Thing().SetAlpha(0);
      Thing().SetLength(0, 0, 0);
    }
    Vector2 EvaluatePosition() const override { return Flat(Thing().path.At(0)); }
  };

  struct Run {
    float from, to;                         // lengths
    float fromTime, toTime;                 // of the curves
    std::optional<Vector2> cameraEnd = {};  // the camera goes along, and ends up there
  };

  struct PoweringUp : BaseState {
    void begin() override { Thing().SetAlpha(0); }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    void Initialize(const Run& newRun) {
      run = newRun;
      duration = Thing().FindAnimationTime(run.from, run.to, run.fromTime, run.toTime);
      Thing().SetLength(run.fromTime, run.from, run.to);
      if (CameraFollow* camera = Camera()) camera->StartFollowingPoint(EvaluatePosition(), true, *run.cameraEnd);
      if (Thing().spark) Thing().spark->SetActive(true);
      ShowSpark();
    }
    void update(float) override {
      constexpr float shownAt = 0.4f, towardsEndFrom = 0.4f, towardsEndUntil = 0.7f;  // shares of its time
      float share = Share();
      Thing().SetAlpha(InverseLerp(0, shownAt, share));
      Thing().SetLength(CurveTime(), run.from, run.to);
      ShowSpark();
      if (CameraFollow* camera = Camera()) {
        camera->SetFollowingPoint({EvaluatePosition(), 0});
        camera->SetFollowingPointMoveToEndPositionAmount(InverseLerp(towardsEndFrom, towardsEndUntil, share));
      }
      if (share >= 1) SwitchTo<PoweredUp>(run.from, run.to, run.toTime);
    }
    void end(StateType) override {
      Thing().SetAlpha(1);
      Thing().SetLength(run.toTime, run.from, run.to);
      if (Thing().spark) Thing().spark->SetActive(false);
    }
    Vector2 EvaluatePosition() const override { return Thing().EvaluatePath(CurveTime(), run.from, run.to); }

   private:
    float Share() const { return duration > 0 ? Clamp01(Passed() / duration) : Passed() > 0 ? 1.0f : 0.0f; }
    float CurveTime() const { return Lerp(run.fromTime, run.toTime, Share()); }
    CameraFollow* Camera() const { return run.cameraEnd ? CameraFollow::Instance() : nullptr; }
    void ShowSpark() const {
      if (Thing().spark) Thing().spark->SetPosition({EvaluatePosition(), 0});
    }
    Run run{};
    float duration = 0;
  };

  struct PoweredUp : BaseState {
    void begin() override { Thing().SetAlpha(1); }
    void restart() override { ForgetArguments(); }
    void Initialize(float newFrom, float newTo, float newTime) {
      from = newFrom;
      to = newTo;
      time = newTime;
      Thing().SetLength(time, from, to);
    }
    Vector2 EvaluatePosition() const override { return Thing().EvaluatePath(time, from, to); }
    float from = 0, to = 0, time = 0;
  };

  void PowerUp(const Run& run) {
    mainObject.lastStartPoweringUpTime = GameTime::time;
    SwitchTo<PoweringUp>(run);
  }
};

// Its life

void EnergyCable::Describe(Fields& fields) {
  MEMBERS(fields, nodePositions, poweringUpPathCurveFrom, poweringUpPathCurveTo, lengthToConnector);
  MEMBERS(fields, startToConnectorEnable, connectorToEndEnable);
}

void EnergyCable::OnCreate() {
  std::vector<Vector3> nodes;
  for (Vector2 node : nodePositions) nodes.push_back(object().Position() + Vector3(node, 0));
  if (nodes.size() < 2) {
    Logging::LogError(object().name + " needs two nodes");
    nodes = {object().Position()};
  }
  path = engine::Spline(nodes, true);
  for (auto* line : object().AllBelow<engine::LineRenderer>()) line->points = nodes;  // also where no light is yet
  if (Object* mesh = ExtensionMethods::FindInHierarchy(object(), "pathMesh")) {
    pathMesh = mesh->Get<engine::LineRenderer>();
    startDiffuse = pathMesh->color;
  }
  spark = object().Child("spark");
  if (spark) spark->SetActive(false);
  MakeLights();
  for (Object* half : std::initializer_list<Object*>{startToConnectorEnable, connectorToEndEnable}) {
    if (!half) continue;
    for (auto* particles : half->AllBelow<engine::ParticleSystem>(Inactive::Include))
      particleSystems.emplace_back(particles);
    half->SetActive(false);
  }
  states.Make(*this);
}

void EnergyCable::OnStep() {
  constexpr float dip = 0.83f;
  states->Update();
  float strength = flicker.At(GameTime::time, dip);
  for (const Light& light : lights) light.Show(strength);
  for (auto& particles : particleSystems)
    if (particles->IsActiveAndEnabled()) ParticleSystemSetParticles::Shimmer(*particles);
}

// What others ask for

void EnergyCable::StartPoweringUpFromStartToEndAndDontDisappear() { states->PowerUp({0, 1, 0, 1}); }

void EnergyCable::StartPoweringUpFromStartToConnectorAndDisappear(bool moveCameraDown,
                                                                  bool useEndlessModeEnergyCableConnector) {
  EnableStartToConnector(true);
  auto* connector = EnergyCableConnector::GetInstance(!useEndlessModeEnergyCableConnector);
  Vector2 end = connector ? connector->CameraFramePosition() : EvaluatePath(1, 0, lengthToConnector);
  states->PowerUp({0, lengthToConnector, 0, 1, end - Vector2(0, moveCameraDown ? 1 : 0)});
}

void EnergyCable::StartPoweringUpFromConnectorToEndAndDontDisappear(Vector2 endPosition) {
  EnableStartToConnector(false);
  states->PowerUp({lengthToConnector, 1, 0, 0.5f, endPosition});
}

void EnergyCable::PoweredUpFromConnectorToEndAndDontDisappear() {
  EnableStartToConnector(false);
  states->SwitchTo<States::PoweredUp>(lengthToConnector, 1.0f, 0.5f);
}

void EnergyCable::PoweredDown() { states->SwitchTo<States::PoweredDown>(); }
bool EnergyCable::IsPoweringUp() const { return states->Is<States::PoweringUp>(); }
Vector2 EnergyCable::EvaluatePosition() const { return states->Current().EvaluatePosition(); }

float EnergyCable::FindAnimationTimeFromStartToConnectorAndDontDisappear() const {
  return FindAnimationTime(0, lengthToConnector, 0, 0.5f);
}
float EnergyCable::FindAnimationTimeFromStartToConnectorAndDisappear() const {
  return FindAnimationTime(0, lengthToConnector, 0, 1);
}

float EnergyCable::FindAnimationTime(float from, float to, float fromTime, float toTime) const {
  constexpr float secondsPerUnit = 0.22f, longest = 18;
  return Clamp(path.Length() * std::abs(to - from) * std::abs(toTime - fromTime) * secondsPerUnit, 0, longest);
}

void EnergyCable::EnableStartToConnector(bool enable) const {
  if (startToConnectorEnable) startToConnectorEnable->SetActive(enable);
  if (connectorToEndEnable) connectorToEndEnable->SetActive(!enable);
}

// Its light

Vector2 EnergyCable::EvaluatePath(float time, float from, float to) const {
  return Flat(path.AtDistance(Lerp(from, to, poweringUpPathCurveTo.At(time))));
}

void EnergyCable::SetAlpha(float alpha) {
  static const int diffuse = engine::Graphics::ValueId("_Diffuse");
  if (!pathMesh) return;
  pathMesh->visible = alpha > 0;
  pathMesh->Apply(diffuse, startDiffuse.WithAlpha(alpha));
}

void EnergyCable::SetLength(float time, float from, float to) {
  static const int drawFrom = engine::Graphics::ValueId("_DrawFromDistance"),
                   drawUpTo = engine::Graphics::ValueId("_DrawUpToDistance");
  float start = Lerp(from, to, poweringUpPathCurveFrom.At(time)), end = Lerp(from, to, poweringUpPathCurveTo.At(time));
  if (pathMesh) {
    pathMesh->Apply(drawFrom, start);
    pathMesh->Apply(drawUpTo, end);
  }
  for (Light& light : lights) light.SetT(start, end);
}

void EnergyCable::MakeLights() {
  const Object* lamp = engine::Templates::Find("_prefabs/_lighting/energyCableLight");
  const std::vector<Vector3>& nodes = path.Points();
  float passed = 0, length = path.Length();
  for (size_t i = 1; lamp && i < nodes.size(); ++i) {
    float start = passed / length;
    passed += glm::distance(nodes[i - 1], nodes[i]);
    lights.emplace_back(*Instantiate(lamp, nodes[i - 1], engine::unturned, &object()), start, passed / length,
                        nodes[i - 1], nodes[i]);
  }
}

EnergyCable::Light::Light(Object& lamp, float start, float end, Vector3 from, Vector3 to)
    : lamp(&lamp),
      picture(lamp.GetBelow<engine::Sprite>()),
      tStart(start),
      tEnd(end),
      startPosition(from),
      endPosition(to) {
  constexpr float dimmest = 0.2f, brightFrom = 5;  // units
  Vector3 offset = to - from;
  startScale = glm::length(offset);
  startAlpha = picture->color.a * Lerp(dimmest, 1, InverseLerp(0, brightFrom, startScale));
  lamp.SetAngle(glm::degrees(std::atan2(offset.y, offset.x)) - 90);
}

void EnergyCable::Light::SetT(float bandStart, float bandEnd) {
  constexpr float fullFrom = 0.4f;  // of the piece
  float start = InverseLerp(tStart, tEnd, bandStart), span = InverseLerp(tStart, tEnd, bandEnd) - start;
  baseAlpha = startAlpha * InverseLerp(0, fullFrom, span);
  lamp->SetLocalScale({1, span * startScale, 1});
  lamp->SetPosition(Lerp(startPosition, endPosition, start));
  lamp->SetActive(span > 0);
}

void EnergyCable::Light::Show(float flicker) const { picture->color.a = baseAlpha * flicker; }
