// Fixture with a label of 100 by 60 millimetres in a frame, and a simulated user.
#pragma once

#include "common/testing/dialog_answers.h"
#include "drawing/testing/drawing_state.h"
#include "drawing/testing/surface_user.h"
#include "model/objects/boxes/rectangle.h"
#include "model/objects/text/text.h"
#include "model/testing/document_fixture.h"
#include "plugins/designer/frame/designer_frame.h"

namespace orv::testing {

class FrameTest : public ::testing::Test {
 protected:
  FrameTest() {
    Model.LayoutProperties().SetWidth(100);
    Model.LayoutProperties().SetHeight(60);
    Model.CreateNewLayer();
    Frame.LayoutPropertiesModified();
    Frame.SetAutoResize(false);
    Frame.SetZoom(100);
    Frame.resize(800, 600);
    Frame.show();
  }

  TzelRectangle& AddBox(const TRectF& bounds) {
    auto& box = static_cast<TzelRectangle&>(*Model.AddObject(TzelLayoutObject::zelRectangle));
    box.SetBounds(bounds);
    return box;
  }
  TzelText& AddText(const QString& content, float x, float y) {
    auto& text = static_cast<TzelText&>(*Model.AddObject(TzelLayoutObject::zelText));
    text.SetText(content);
    text.MoveTo(x, y);
    return text;
  }
  void Select(std::vector<TZWDeShapeBase*> shapes) { Editor.SelectList(shapes); }
  template <typename T>
  T* Selected() {
    return dynamic_cast<T*>(Editor.GetSelection(0));
  }

  const TStartedModel Started;
  TzelDocument Document;
  TzelObjectsDB& Model = Document.ObjectsDB();
  TframeDesigner Frame{Document};
  TLabelEditor& Editor = Frame.Editor();
  TSurfaceUser User{Editor};
  TDialogAnswers Answers;
};

}  // namespace orv::testing
