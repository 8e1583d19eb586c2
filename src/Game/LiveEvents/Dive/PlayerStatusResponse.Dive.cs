/*
 * Gives the status answer room for the player's dive, if any.
 */
namespace srv;

public partial class PlayerStatusResponse
{
    public HatchlingDiveData? hatchlingDive;
}
