#pragma once
#include "engine/interface/ScrollView.h"

namespace engine {

/// A list of any length in the scroll view beside it. It only has objects for the rows in view: a row that leaves at
/// one end comes back at the other with another item.
///
///   list.Start<ScoreRow>(scores);   // calls ScoreRow::UpdateScrollObject(score, index) for each row that comes
class ScrollList : public Component {
 public:
  Ref<Object> row;  // is copied for each row; stays off itself
  float spacing = 2;

  void Describe(Fields& fields) override;

  template <class Row, class Item>
  void Start(std::vector<Item> items, int first = 0) {
    Replace<Row>(std::move(items), false);
    ShowFrom(first);
  }
  /// With `reset` the list goes back to its top.
  template <class Row, class Item>
  void Replace(std::vector<Item> items, bool reset) {
    int newCount = static_cast<int>(items.size());
    Fill(newCount, [items = std::move(items)](Object& object, int index) {
      object.Require<Row>().UpdateScrollObject(items[static_cast<size_t>(index)], index);
    });
    if (reset) ShowFrom(0);
  }

  void ScrollTo(int index);        // to the middle of the view, in 0.15 s
  Object* Centered() const;        // the row in the middle
  Object* RowAt(int index) const;  // none while it is not seen

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  struct Shown {
    Ref<Object> object;
    int index = -1;
  };

  void Fill(int newCount, std::function<void(Object&, int)> newShow);
  void ShowFrom(int index);
  void Refresh();
  float Step() const;  // from one row to the next
  Object* Make() const;

  int count = 0;
  std::function<void(Object&, int)> show;
  std::vector<Shown> rows;  // each shows every row whose index gives its place as remainder
};

}  // namespace engine
