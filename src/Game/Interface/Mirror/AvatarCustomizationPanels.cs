using Lumenwise.Game.Avatar;

namespace Lumenwise.Game.Interface.Mirror;

/// <summary>What of a face can be changed: a page of the mirror for each.</summary>
public enum AvatarCustomizationPanels { HairCustomizationPanel, EyebrowCustomizationPanel, EyeCustomizationPanel, NoseCustomizationPanel, OutfitCustomizationPanel, FaceCustomizationPanel }

/// <summary>Where in a face stands what a page changes.</summary>
internal static class PartOfFace
{
    extension(AvatarData face)
    {
        /// <summary>The face itself has one shape only.</summary>
        public ref int ShapeOn(AvatarCustomizationPanels page)
        {
            switch (page)
            {
                case AvatarCustomizationPanels.HairCustomizationPanel: return ref face.hairID;
                case AvatarCustomizationPanels.EyebrowCustomizationPanel: return ref face.eyeBrowID;
                case AvatarCustomizationPanels.EyeCustomizationPanel: return ref face.eyeID;
                case AvatarCustomizationPanels.NoseCustomizationPanel: return ref face.noseID;
                case AvatarCustomizationPanels.OutfitCustomizationPanel: return ref face.outfitID;
                default: throw new ArgumentOutOfRangeException(nameof(page));
            }
        }

        /// <summary>Nose and outfit have the colours that they have.</summary>
        public ref int ColourOn(AvatarCustomizationPanels page)
        {
            switch (page)
            {
                case AvatarCustomizationPanels.HairCustomizationPanel: return ref face.hairColorID;
                case AvatarCustomizationPanels.EyebrowCustomizationPanel: return ref face.eyeBrowColorID;
                case AvatarCustomizationPanels.EyeCustomizationPanel: return ref face.pupilColorID;
                case AvatarCustomizationPanels.FaceCustomizationPanel: return ref face.faceColorID;
                default: throw new ArgumentOutOfRangeException(nameof(page));
            }
        }
    }
}
