#include "challenges/rooms/SeamThread.h"

#include "audio/AudioPlayer.h"
#include "kit/GameTime.h"

void SeamThread::Describe(Fields& fields) {
  MEMBERS(fields, seconds, direction, stitchLength, stitches);
  fields.Operation("ChallengeRoomActivate", &SeamThread::Sew);
}

void SeamThread::OnCreate() {
  thread = object().Get<engine::TiledSprite>();
  needle = object().Child("needle");
  Show(false);
}

void SeamThread::Sew() {
  startTime = GameTime::time;
  sewn = 0;
}

void SeamThread::Show(bool isSewn) {
  startTime = -1;
  needle->SetActive(false);
  ShowStitches(isSewn ? stitches : 0);
}

void SeamThread::OnStep() {
  if (startTime < 0) return;
  float done = (GameTime::time - startTime) / seconds * static_cast<float>(stitches);
  int count = std::min(static_cast<int>(done), stitches);
  if (count > std::exchange(sewn, count)) PlayStitch();
  if (count == stitches) return Show(true);
  ShowStitches(count);
  needle->SetActive(true);
  needle->SetLocalPosition(Vector3(direction * done * static_cast<float>(stitchLength) * engine::unitsPerPixel, 0));
}

/// The last notes climb, so that the end can be heard, too.
void SeamThread::PlayStitch() const {
  constexpr int notes = std::size(AudioPlayer::roomSeamStitch);
  AudioPlayer::roomSeamStitch[std::max(0, notes - 1 - (stitches - sewn))].Play();
}

void SeamThread::ShowStitches(int count) {
  thread->visible = count > 0;
  float length = static_cast<float>(count * stitchLength);
  thread->SetSize(direction.x != 0 ? Vector2(length, thread->Size().y) : Vector2(thread->Size().x, length));
}
