#pragma once
#include "engine/graphics/LineRenderer.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/graphics/Spline.h"
#include "engine/sprites/Sprite.h"
#include "hub/power/Flicker.h"
#include "kit/StateMachine.h"

/// A cable through which light runs: from a portal to the connector, and on to what that opens. Its path is straight
/// from node to node. Lengths are shares of that path, 0 to 1.
///
/// Two curves shape the band of light: up to their time 0.5 it grows and stays; after that its near end catches up, and
/// it runs off the far end. The cable only does as it is told, and never lets go of a camera that it leads.
class EnergyCable : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  void StartPoweringUpFromStartToEndAndDontDisappear();
  void StartPoweringUpFromStartToConnectorAndDisappear(bool moveCameraDown, bool useEndlessModeEnergyCableConnector);
  void StartPoweringUpFromConnectorToEndAndDontDisappear(Vector2 endPosition);  // where the camera ends up
  void PoweredUpFromConnectorToEndAndDontDisappear();                           // at once
  void PoweredDown();

  bool IsPoweringUp() const;
  float LastStartPoweringUpTime() const { return lastStartPoweringUpTime; }  // game time; -1: never
  void ClearLastStartPoweringUpTime() { lastStartPoweringUpTime = -1; }
  float FindAnimationTimeFromStartToConnectorAndDontDisappear() const;  // seconds
  float FindAnimationTimeFromStartToConnectorAndDisappear() const;
  Vector2 EvaluatePosition() const;  // where its light has come

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  /// A light on the wall along one straight piece.
  class Light {
   public:
    Light(Object& lamp, float start, float end, Vector3 from, Vector3 to);
    void SetT(float bandStart, float bandEnd);
    void Show(float flicker) const;

   private:
    Ref<Object> lamp;
    Ref<engine::Sprite> picture;
    float tStart, tEnd, startScale, startAlpha, baseAlpha = 0;
    Vector3 startPosition, endPosition;
  };

  void MakeLights();
  void SetAlpha(float alpha);
  void SetLength(float time, float from, float to);
  Vector2 EvaluatePath(float time, float from, float to) const;
  float FindAnimationTime(float from, float to, float fromTime, float toTime) const;
  void EnableStartToConnector(bool enable) const;

  // Authored
  std::vector<Vector2> nodePositions;  // from its object
  Curve poweringUpPathCurveFrom, poweringUpPathCurveTo;
  float lengthToConnector = 0.5f;
  Ref<Object> startToConnectorEnable, connectorToEndEnable;  // what shows along each half; may be left out

  engine::Spline path;
  Ref<engine::LineRenderer> pathMesh;
  Color startDiffuse;
  std::vector<Light> lights;
  std::vector<Ref<engine::ParticleSystem>> particleSystems;
  Ref<Object> spark;  // runs ahead of the light; may be left out
  Flicker flicker;
  float lastStartPoweringUpTime = -1;
  Hidden<States> states;
};
