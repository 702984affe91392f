#include "model/document/verifier/verifier.h"

#include "model/objects/boxes/picture.h"
#include "model/testing/document_fixture.h"

namespace orv::testing {
namespace {

using VerifierTest = DocumentTest;

TEST_F(VerifierTest, ReadsOneObjectAndIsStoredOnlyWithIt) {
  auto& first = Add<TzelPicture>();
  auto& second = Add<TzelPicture>();
  TzelBCVerifier& verifier = Document.GetBCVerifier();
  verifier.SetReadTimeout(5000);
  verifier.SetLinkedShape(&first);
  verifier.SetLinkedShape(&second);
  verifier.SetLinkedShape(Document.AddObject(TzelLayoutObject::zelRectangle));
  EXPECT_EQ(first.Verifier(), nullptr);
  EXPECT_EQ(second.Verifier(), &verifier);

  const auto loaded = Reload();
  EXPECT_EQ(Named<TzelPicture>(*loaded, "Image2").Verifier(), &loaded->GetBCVerifier());
  EXPECT_EQ(loaded->GetBCVerifier().ReadTimeout(), 3000);

  second.Destroy();
  EXPECT_EQ(verifier.LinkedShape(), nullptr);
  EXPECT_FALSE(Reload()->GetHaveVerifier());
}

}  // namespace
}  // namespace orv::testing
