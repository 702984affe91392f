// Guide lines, which the user pulls out of the rulers to align shapes. An editor has a list of
// them, and a document stores a copy of it.
#pragma once

#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <vector>

#include "drawing/changes/batch.h"
#include "orvdrawengr_export.h"

namespace orv {

class TZWDeGuides;

enum class TZWDeGuideType { zwgtHorizontal, zwgtVertical };

class ORVDRAWENGR_EXPORT TZWDeGuide {
 public:
  TZWDeGuide() = default;
  TZWDeGuide(TZWDeGuideType type, double position) : FPosition(position), FGuideType(type) {}
  TZWDeGuide(const TZWDeGuide&) = delete;
  TZWDeGuide& operator=(const TZWDeGuide&) = delete;

  // The position in internal units: from the page's left edge for a vertical guide, otherwise from
  // its top edge.
  double Position() const { return FPosition; }
  void SetPosition(double value) { Set(FGuideType, value); }
  TZWDeGuideType GuideType() const { return FGuideType; }
  void SetGuideType(TZWDeGuideType value) { Set(value, FPosition); }
  bool IsVertical() const { return FGuideType == TZWDeGuideType::zwgtVertical; }

  // The list that the guide belongs to, null for none.
  TZWDeGuides* Owner() const { return FOwner; }
  // The guide's index in its list, -1 without a list.
  int Index() const;

  void Assign(const TZWDeGuide& source) { Set(source.FGuideType, source.FPosition); }
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

 private:
  friend class TZWDeGuides;
  void Set(TZWDeGuideType type, double position);

  TZWDeGuides* FOwner = nullptr;
  double FPosition = 0;
  TZWDeGuideType FGuideType = TZWDeGuideType::zwgtHorizontal;
};

// Owns its guides, in the order in which they were added.
class ORVDRAWENGR_EXPORT TZWDeGuides {
 public:
  using GuidePtr = std::unique_ptr<TZWDeGuide>;

  TZWDeGuides() = default;
  TZWDeGuides(const TZWDeGuides&) = delete;
  TZWDeGuides& operator=(const TZWDeGuides&) = delete;

  int Count() const { return static_cast<int>(FItems.size()); }
  // Null for an index outside the list.
  TZWDeGuide* Items(int index) const;
  // -1 for a guide of another list.
  int IndexOf(const TZWDeGuide* guide) const;

  TZWDeGuide& Add(TZWDeGuideType type = TZWDeGuideType::zwgtHorizontal, double position = 0) {
    return Insert(std::make_unique<TZWDeGuide>(type, position));
  }
  // Appends the guide.
  TZWDeGuide& Insert(GuidePtr guide);
  // Removes the guide and returns it. Null for a guide of another list.
  GuidePtr Remove(const TZWDeGuide* guide);
  void Delete(int index) { Remove(Items(index)); }
  void Clear();

  // The changes of a batch are reported once, at its end.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();

  // Assign and LoadFromXML replace all guides of the list.
  void Assign(const TZWDeGuides& source);
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  // `guide` is the one that was added or changed, and null after a removal or a batch.
  std::function<void(TZWDeGuide* guide)> OnChange;

 private:
  friend class TZWDeGuide;
  void Changed(TZWDeGuide* guide);

  std::vector<GuidePtr> FItems;
  TNesting FBatch;
  bool FChangePending = false;
};

using TGuidesUpdate = THold<TZWDeGuides, &TZWDeGuides::BeginUpdate, &TZWDeGuides::EndUpdate>;

}  // namespace orv
